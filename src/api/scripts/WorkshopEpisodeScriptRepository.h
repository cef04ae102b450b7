#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/scripts/ManagedEpisodeScriptModel.h"

#include <cstdint>

namespace Plumvine::Network
{

struct WorkshopScripts
{
    int64_t UpdatedAt = 0; // Unix milliseconds, like the time of a local draft.
    int64_t CursorPosition = 0;
    List<ManagedEpisodeScriptModel> Scripts;
};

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
