#pragma once

#include "api/ApiRequest.h"
#include "api/Repositories.h"
#include "core/Result.h"
#include "core/Shared.h"
#include "engine/format/DateTime.h"
#include "engine/tasks/Task.h"
#include "models/episodes/ContentEpisodeModel.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

class NetworkContentEpisodeRepository final : public Object
{
public:
    // Some licences last as long as the reader's pass, whose end the caller knows.
    Task<Result<Shared<ContentEpisodeModel>>> GetContentEpisode(int64_t episodeId, DateTimeOffset passExpiredAt);

    // None after the last episode.
    Task<Result<Shared<ContentEpisodeModel>>> GetNextContentEpisode(int64_t episodeId, DateTimeOffset passExpiredAt);

    Task<Result<ContentEpisodesModel>> GetContentEpisodes(
        int64_t novelId, EpisodeSortingOrder order, int64_t cursorIndex, int count, DateTimeOffset passExpiredAt);
    Task<Result<Unit>> SetEpisodeTimelinePosition(int64_t episodeId, int64_t scriptId, int64_t orderId);
    Task<Result<std::optional<int>>> GetEpisodeRatingByUser(int64_t episodeId);

    // The answer is the episode's new average.
    Task<Result<float>> RateEpisode(int64_t episodeId, int rating);

    // The server has no such call for apps, so this always fails.
    Task<ApiResult<>> IncreaseAdRewardCount(std::string /*code*/);
};

}
