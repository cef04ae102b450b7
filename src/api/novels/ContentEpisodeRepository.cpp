#include "api/novels/ContentEpisodeRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/novels/EpisodePacketMapper.h"

namespace Plumvine::Network
{

namespace
{

struct ToModel
{
    DateTimeOffset PassExpiredAt;

    Shared<ContentEpisodeModel> operator()(EpisodePacket const& packet) const
    {
        return EpisodePacketMapper::ToContentModel(packet, PassExpiredAt);
    }
};

}

Task<Result<Shared<ContentEpisodeModel>>> NetworkContentEpisodeRepository::GetContentEpisode(
    int64_t episodeId, DateTimeOffset passExpiredAt)
{
    return Fetch<EpisodePacket>(Get("/content/novel/episode", EpisodeRequest{episodeId}), ToModel{passExpiredAt});
}

Task<Result<Shared<ContentEpisodeModel>>> NetworkContentEpisodeRepository::GetNextContentEpisode(
    int64_t episodeId, DateTimeOffset passExpiredAt)
{
    auto const result = co_await Fetch<EpisodePacket, ErrorCode>(
        Get("/content/novel/episode/next", EpisodeRequest{episodeId}, Handling(ErrorCode::NOT_EXIST_NEXT_EPISODE)), ToModel{passExpiredAt});
    if (result.IsOk())
        co_return Ok(result.Value());
    if (result.Error() == ErrorCode::NOT_EXIST_NEXT_EPISODE)
        co_return Ok(nullptr);
    co_return Error();
}

Task<Result<ContentEpisodesModel>> NetworkContentEpisodeRepository::GetContentEpisodes(
    int64_t novelId, EpisodeSortingOrder order, int64_t cursorIndex, int count, DateTimeOffset passExpiredAt)
{
    EpisodePageRequest const request{
        {.CursorIdx = cursorIndex, .Count = count}, novelId, order == EpisodeSortingOrder::ByOldestEpisodeNumber};
    return Fetch<EpisodesPacket>(Get("/content/novel/episodes/v2", request), [passExpiredAt](EpisodesPacket const& reply)
        { return ContentEpisodesModel{ToModels(reply.Episodes, ToModel{passExpiredAt}), reply.StartIdx, reply.LastIdx, reply.HasNext}; });
}

Task<Result<Unit, ErrorCode>> NetworkContentEpisodeRepository::SetEpisodeTimelinePosition(
    int64_t episodeId, int64_t scriptId, int64_t orderId)
{
    return Send<ErrorCode>(Post("/content/novel/episode/record", ReadingPositionRequest{episodeId, std::to_string(scriptId), orderId}));
}

Task<Result<std::optional<int>>> NetworkContentEpisodeRepository::GetEpisodeRatingByUser(int64_t episodeId)
{
    return Fetch<RatingPacket>(Get("/content/novel/episode/rating", EpisodeRequest{episodeId}),
        [](RatingPacket reply) { return reply.Rating < 0 ? std::nullopt : std::optional(reply.Rating); });
}

Task<Result<float>> NetworkContentEpisodeRepository::RateEpisode(int64_t episodeId, int rating)
{
    return Fetch<EpisodePacket>(Post("/content/novel/episode/rating", RateEpisodeRequest{episodeId, rating}),
        [](EpisodePacket const& reply) { return reply.Statistic.Rating; });
}

Task<ApiResult<>> NetworkContentEpisodeRepository::IncreaseAdRewardCount(std::string /*code*/)
{
    return Refuse<Unit>(ApiError{ErrorCode::UNKNOWN_ERROR, "개발 환경에서만 호출할 수 있습니다."});
}

}
