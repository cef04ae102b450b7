#pragma once

#include "engine/tween/Tween.h"

namespace Trellis
{

// Tweens of one owner that stop together. It is held as a member: TweenGroup m_tweens{this};
class TweenGroup
{
public:
    explicit TweenGroup(Object* owner)
        : m_owner(owner)
    {
    }

    TweenGroup(TweenGroup const&) = delete;
    TweenGroup& operator=(TweenGroup const&) = delete;
    ~TweenGroup() { m_source.Cancel(); }

    Task<> Play(Tween const&, CancellationToken const& = {});
    bool IsRunning() const;

    // No value is written after this call. The group can be played in again.
    void Stop();

    // Cancelled by the next Stop, for tweens and waits that are started elsewhere.
    CancellationToken Token() const { return m_source.Token(); }

private:
    Ref<Object> m_owner;
    CancellationTokenSource m_source;
    std::shared_ptr<int> m_running = std::make_shared<int>(0);
};

}
