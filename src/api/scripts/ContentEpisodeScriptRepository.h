/*
 * Declares the asynchronous fetch of an episode's script lines and illustrations by episode id.
 */
#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/scripts/ContentEpisodeScripts.h"

#include <cstdint>

namespace Plumvine::Network
{

class NetworkContentEpisodeScriptRepository final : public Object
{
public:
    Task<Result<ContentEpisodeScripts>> GetContentEpisodeScripts(int64_t episodeId);
};

}
