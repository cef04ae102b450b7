#include "api/novels/ContentEpisodeRepository.h"
#include "api/scripts/ContentEpisodeScriptRepository.h"
#include "app/services/ContentService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/caches/ContentEpisodeStorage.h"
#include "app/services/caches/ContentNovelStorage.h"

namespace Plumvine::Services
{

namespace
{

using EpisodeResult = Result<Shared<ContentEpisodeModel>>;
using Network::WebServiceHelper::Quietly;

Shared<ContentEpisodeModel> WithCoverOf(ContentNovelModel const& novel, Shared<ContentEpisodeModel> const& episode)
{
    return episode.With([&](auto& copy) { copy.Cover = novel.Cover; });
}

// Somebody who reads from a list never opens the novel's page, which would fetch its record anew.
Shared<ContentNovelModel> WithReadingOf(ContentEpisodeModel const& episode, Shared<ContentNovelModel> const& novel)
{
    auto const readAt = episode.Record.LastReadAt;
    if (readAt <= novel->LastReadEpisode.ReadAt)
        return novel;
    return novel.With([&](auto& copy) { copy.LastReadEpisode = {episode.Id, episode.Title, episode.PartNumber, readAt}; });
}

}

Task<EpisodeResult> ContentService::GetContentEpisode(int64_t novelId, int64_t episodeId)
{
    auto const storage = m_cacheEpisodeStorage.Current();
    auto const mark = Network::Freshness::Now();
    auto const episode = co_await FetchEpisode(novelId, episodeId, &Network::IContentEpisodeRepository::GetContentEpisode);
    if (episode.IsOk())
        storage->Update(novelId, episode.Value(), mark);
    co_return episode;
}

Task<EpisodeResult> ContentService::GetNextContentEpisode(int64_t novelId, int64_t episodeId)
{
    return FetchEpisode(novelId, episodeId, &Network::IContentEpisodeRepository::GetNextContentEpisode);
}

Task<Result<ContentEpisodesModel>> ContentService::GetContentEpisodes(
    int64_t novelId, EpisodeSortingOrder order, int64_t cursorIdx, int count, bool forceRequest)
{
    if (order == EpisodeSortingOrder::None)
        order = EpisodeSortingOrder::ByOldestEpisodeNumber;
    auto const storage = m_cacheEpisodeStorage.Current();
    auto const startsAfresh = forceRequest && cursorIdx == 0;
    if (startsAfresh)
        storage->Expire(novelId);
    auto const fetch = [=, this](int64_t from, int missing) { return FetchEpisodes(novelId, order, from, missing, forceRequest); };
    co_return co_await storage->Episodes(novelId, order).Read(cursorIdx, count, fetch, startsAfresh ? Ask::Afresh : Ask::IfMissing);
}

Task<Result<ContentEpisodeScripts>> ContentService::GetContentEpisodeScripts(int64_t novelId, int64_t episodeId)
{
    auto const scripts = co_await m_contentEpisodeScriptRepository->GetContentEpisodeScripts(episodeId);
    if (!(co_await GetContentEpisode(novelId, episodeId)).IsOk())
        co_return Error();
    co_return scripts;
}

// The server has made the change by the time of the refresh, whose failure would read as a failed change.
Task<Result<Unit>> ContentService::SetEpisodeTimelinePosition(int64_t novelId, int64_t episodeId, int64_t scriptId, int64_t orderId)
{
    if (!(co_await m_contentEpisodeRepository->SetEpisodeTimelinePosition(episodeId, scriptId, orderId)).IsOk())
        co_return Error();
    co_await Quietly([&] { return GetContentEpisode(novelId, episodeId); });
    co_return Ok();
}

Task<Result<std::optional<int>>> ContentService::GetEpisodeRatingByUser(int64_t episodeId)
{
    return m_contentEpisodeRepository->GetEpisodeRatingByUser(episodeId);
}

Task<Result<float>> ContentService::RateEpisode(int64_t novelId, int64_t episodeId, int rating)
{
    auto const average = co_await m_contentEpisodeRepository->RateEpisode(episodeId, rating);
    if (average.IsOk())
        co_await Quietly([&] { return GetContentNovel(novelId, true); });
    co_return average;
}

Task<Result<Unit>> ContentService::IncreaseAdRewardCount(std::string code)
{
    if (!(co_await m_contentEpisodeRepository->IncreaseAdRewardCount(std::move(code))).IsOk())
        co_return Error();
    co_return Ok();
}

Task<Result<ContentService::NovelAccess>> ContentService::GetNovelAccess(int64_t novelId, bool forceRequest)
{
    auto const novel = co_await GetContentNovel(novelId, forceRequest);
    if (!novel.IsOk())
        co_return Error();
    auto const pass = co_await m_subscriptionPassService->GetSubscriptionPass(novel.Value()->PaymentMethod);
    if (!pass.IsOk())
        co_return Error();
    co_return Ok(NovelAccess{novel.Value(), pass.Value().ExpiredAt});
}

Task<EpisodeResult> ContentService::FetchEpisode(int64_t novelId, int64_t episodeId, EpisodeRequest request)
{
    auto const storage = m_cacheNovelStorage.Current();
    auto const access = co_await GetNovelAccess(novelId, false);
    if (!access.IsOk())
        co_return Error();
    auto const episode = co_await std::invoke(request, *m_contentEpisodeRepository, episodeId, access.Value().PassExpiredAt);
    if (!episode.IsOk() || !episode.Value())
        co_return episode;

    // The record from before the request must not replace one that has arrived since.
    if (auto const newest = storage->FindKnown(novelId))
        storage->Update(WithReadingOf(*episode.Value(), newest), {});
    co_return Ok(WithCoverOf(*access.Value().Novel, episode.Value()));
}

Task<Result<ContentEpisodesModel>> ContentService::FetchEpisodes(
    int64_t novelId, EpisodeSortingOrder order, int64_t from, int count, bool refreshesNovel)
{
    auto const access = co_await GetNovelAccess(novelId, refreshesNovel);
    if (!access.IsOk())
        co_return Error();
    auto page = co_await m_contentEpisodeRepository->GetContentEpisodes(novelId, order, from, count, access.Value().PassExpiredAt);
    if (page.IsOk())
    {
        auto const withCover = [&](auto const& episode) { return WithCoverOf(*access.Value().Novel, episode); };
        page.Value().Items = ToList(page.Value().Items | std::views::transform(withCover));
    }
    co_return page;
}

}
