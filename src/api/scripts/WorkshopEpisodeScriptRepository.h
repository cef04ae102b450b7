#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/workshop/WorkshopScripts.h"

#include <cstdint>

namespace Plumvine::Network
{

class IWorkshopEpisodeScriptRepository : public Object
{
public:
    virtual Task<Result<WorkshopScripts>> GetScripts(int64_t episodeId) = 0;

    // Sends the lines that have changed, and answers with all lines. Without changes nothing is sent and the answer is empty.
    virtual Task<Result<List<ManagedEpisodeScriptModel>>> UpdateScripts(
        int64_t episodeId, int64_t cursorPosition, List<ManagedEpisodeScriptModel> scripts)
        = 0;
};

class NetworkWorkshopEpisodeScriptRepository final : public IWorkshopEpisodeScriptRepository
{
public:
    Task<Result<WorkshopScripts>> GetScripts(int64_t episodeId) override;
    Task<Result<List<ManagedEpisodeScriptModel>>> UpdateScripts(
        int64_t episodeId, int64_t cursorPosition, List<ManagedEpisodeScriptModel> scripts) override;
};

}
