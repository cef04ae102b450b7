#pragma once

#include "player/stage/StageManager.h"

#include <string>

namespace Plumvine::Episode
{

class ITimeProvider;

// The animated card that opens an episode. It ends its set-up hidden.
class ITitleCover : public StageObject<TitleCoverMetadata>
{
public:
    virtual bool IsVisible() const = 0;
    virtual Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) = 0;
    virtual Task<> PlayAsync(std::string novelTitle, std::string episodeTitle, Ref<ITimeProvider>, CancellationToken) = 0;

protected:
    ~ITitleCover() = default;
};

using TitleCoverManager = StageManager<ITitleCover>;
using ITitleCoverManager = TitleCoverManager;

}
