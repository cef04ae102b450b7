#pragma once

#include "player/tweens/TweenHost.h"

namespace Plumvine::Episode
{

class ITweenIcon
{
public:
    virtual ~ITweenIcon() = default;

    virtual void Setup() = 0;
    virtual Task<> PlayAsync() = 0;
};

// A decoration of a dialogue box that starts afresh with every line. It is hidden until the first.
class TweenIcon final : public TweenHost, public ITweenIcon
{
public:
    void Setup() override;

    // Ends quietly when the next play, or the icon's end, cuts it short.
    Task<> PlayAsync() override;

private:
    Task<> PlayOnceAsync(CancellationToken);
    Task<> LoopAsync(CancellationToken);

    bool m_looping = false;

    TRELLIS_DESCRIBE(TweenIcon, m_looping)
};

}
