#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/workshop/WorkshopScripts.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

class NetworkWorkshopEpisodeRepository final : public Object
{
public:
    // The highest part comes first.
    Task<Result<WorkshopEpisodesModel>> GetEpisodes(int64_t novelId, int64_t cursorIndex, int count);

    Task<Result<Shared<WorkshopEpisodeModel>>> GetEpisode(int64_t episodeId);
    Task<Result<CreatedEpisode>> CreateEpisode(int64_t novelId, int part, int titleTransitionId, List<ManagedEpisodeScriptModel> scripts);

    // Makes one change: the first that is given of title card (with the title), openness, part and title.
    Task<Result<Shared<WorkshopEpisodeModel>, ErrorCode>> UpdateEpisode(
        int64_t episodeId, std::optional<int> titleId, std::string title, std::optional<bool> isOpen, std::optional<int> part);

    Task<Result<Unit>> DeleteEpisode(int64_t episodeId);
};

}
