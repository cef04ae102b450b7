#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/episodes/IllustrationModel.h"
#include "models/scripts/EpisodeScriptModel.h"

#include <cstdint>

namespace Plumvine::Network
{

struct ContentEpisodeScripts
{
    List<IEpisodeScriptModel> Scripts; // In the order of play.
    List<IllustrationModel> Illustrations;
};

class IContentEpisodeScriptRepository : public Object
{
public:
    virtual Task<Result<ContentEpisodeScripts>> GetContentEpisodeScripts(int64_t episodeId) = 0;
};

class NetworkContentEpisodeScriptRepository final : public IContentEpisodeScriptRepository
{
public:
    Task<Result<ContentEpisodeScripts>> GetContentEpisodeScripts(int64_t episodeId) override;
};

}
