#pragma once

#include "api/ApiRequest.h"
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

class IContentEpisodeRepository : public Object
{
public:
    // Some licences last as long as the reader's pass, whose end the caller knows.
    virtual Task<Result<Shared<ContentEpisodeModel>>> GetContentEpisode(int64_t episodeId, DateTimeOffset passExpiredAt) = 0;

    // None after the last episode.
    virtual Task<Result<Shared<ContentEpisodeModel>>> GetNextContentEpisode(int64_t episodeId, DateTimeOffset passExpiredAt) = 0;

    virtual Task<Result<ContentEpisodesModel>> GetContentEpisodes(
        int64_t novelId, EpisodeSortingOrder order, int64_t cursorIndex, int count, DateTimeOffset passExpiredAt)
        = 0;
    virtual Task<Result<Unit, ErrorCode>> SetEpisodeTimelinePosition(int64_t episodeId, int64_t scriptId, int64_t orderId) = 0;
    virtual Task<Result<std::optional<int>>> GetEpisodeRatingByUser(int64_t episodeId) = 0;

    // The answer is the episode's new average.
    virtual Task<Result<float>> RateEpisode(int64_t episodeId, int rating) = 0;

    // The server has no such call for apps, so this always fails.
    virtual Task<ApiResult<>> IncreaseAdRewardCount(std::string /*code*/) = 0;
};

class NetworkContentEpisodeRepository final : public IContentEpisodeRepository
{
public:
    Task<Result<Shared<ContentEpisodeModel>>> GetContentEpisode(int64_t episodeId, DateTimeOffset passExpiredAt) override;
    Task<Result<Shared<ContentEpisodeModel>>> GetNextContentEpisode(int64_t episodeId, DateTimeOffset passExpiredAt) override;
    Task<Result<ContentEpisodesModel>> GetContentEpisodes(
        int64_t novelId, EpisodeSortingOrder order, int64_t cursorIndex, int count, DateTimeOffset passExpiredAt) override;
    Task<Result<Unit, ErrorCode>> SetEpisodeTimelinePosition(int64_t episodeId, int64_t scriptId, int64_t orderId) override;
    Task<Result<std::optional<int>>> GetEpisodeRatingByUser(int64_t episodeId) override;
    Task<Result<float>> RateEpisode(int64_t episodeId, int rating) override;
    Task<ApiResult<>> IncreaseAdRewardCount(std::string /*code*/) override;
};

}
