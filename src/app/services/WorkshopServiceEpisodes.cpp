#include "app/services/WorkshopService.h"
#include "app/services/caches/WorkshopStorage.h"

namespace Plumvine::Services
{

namespace
{

using EpisodeResult = Result<Shared<WorkshopEpisodeModel>>;

// The episode stays as it is when its novel could not be read.
Shared<WorkshopEpisodeModel> WithCoverOf(Result<Shared<WorkshopNovelModel>> const& novel, Shared<WorkshopEpisodeModel> const& episode)
{
    return novel.IsOk() ? episode.With([&](auto& copy) { copy.Cover = novel.Value()->Cover; }) : episode;
}

Task<Result<WorkshopEpisodesModel>> NotingAvailableParts(
    Task<Result<WorkshopEpisodesModel>> request, std::shared_ptr<std::vector<int>> parts)
{
    auto const page = co_await request;
    if (page.IsOk())
        *parts = *page.Value().AvailableParts;
    co_return page;
}

}

Task<Result<WorkshopEpisodesModel>> WorkshopService::GetEpisodes(int64_t novelId, int64_t cursorIndex, int count)
{
    auto const storage = m_cacheStorage.Current();
    auto const& episodes = storage->Episodes(novelId);
    auto const fetch = [&](int64_t from, int missing)
    { return NotingAvailableParts(m_workshopEpisodeRepository->GetEpisodes(novelId, from, missing), episodes.AvailableParts()); };
    auto result = co_await episodes.Items().Read(cursorIndex, count, fetch);
    if (!result.IsOk())
        co_return result;

    auto const novel = co_await GetNovel(novelId, false);
    auto& page = result.Value();
    page.Items = ToList(page.Items | std::views::transform([&](auto const& episode) { return WithCoverOf(novel, episode); }));
    page.AvailableParts = episodes.AvailableParts();
    co_return result;
}

Task<EpisodeResult> WorkshopService::GetEpisode(int64_t episodeId, bool refetch)
{
    auto const storage = m_cacheStorage.Current();
    if (auto const cached = storage->GetEpisode(episodeId); cached && !refetch)
        co_return Ok(cached);

    auto const reply = co_await m_workshopEpisodeRepository->GetEpisode(episodeId);
    if (!reply.IsOk())
        co_return Error();
    auto const episode = WithCoverOf(co_await GetNovel(reply.Value()->NovelId, false), reply.Value());
    storage->Episodes(episode->NovelId).Update(episode);
    co_return Ok(episode);
}

Task<Result<Network::CreatedEpisode>> WorkshopService::CreateEpisode(
    int64_t novelId, int part, int titleTransitionId, List<ManagedEpisodeScriptModel> scripts)
{
    auto const storage = m_cacheStorage.Current();
    auto const created = co_await m_workshopEpisodeRepository->CreateEpisode(novelId, part, titleTransitionId, std::move(scripts));
    if (!created.IsOk())
        co_return Error();
    auto const novel = co_await GetNovel(novelId, true);
    storage->Episodes(novelId).Add(WithCoverOf(novel, created.Value().Episode));
    co_return created;
}

Task<EpisodeResult> WorkshopService::UpdateEpisodeTitle(int64_t episodeId, int titleTransitionId, std::string title)
{
    auto const storage = m_cacheStorage.Current();
    auto const episode = co_await m_workshopEpisodeRepository->UpdateEpisode(episodeId, titleTransitionId, std::move(title), {}, {});
    if (episode.IsOk())
        storage->Episodes(episode.Value()->NovelId).Update(episode.Value());
    co_return episode;
}

Task<EpisodeResult> WorkshopService::ReleaseEpisode(int64_t episodeId, bool isOpen)
{
    return StoreEpisodeAndRefreshNovel(m_workshopEpisodeRepository->UpdateEpisode(episodeId, {}, "", isOpen, {}));
}

Task<EpisodeResult> WorkshopService::ChangeEpisodePart(int64_t episodeId, int part)
{
    return StoreEpisodeAndRefreshNovel(m_workshopEpisodeRepository->UpdateEpisode(episodeId, {}, "", {}, part));
}

Task<Result<Unit>> WorkshopService::DeleteEpisode(int64_t novelId, int64_t episodeId)
{
    auto const storage = m_cacheStorage.Current();
    auto const deleted = co_await m_workshopEpisodeRepository->DeleteEpisode(episodeId);
    if (!deleted.IsOk() || !(co_await GetNovel(novelId, true)).IsOk())
        co_return Error();
    storage->Episodes(novelId).Remove(episodeId);
    co_return Ok();
}

Task<Result<Network::WorkshopScripts>> WorkshopService::GetScripts(int64_t episodeId)
{
    return m_workshopEpisodeScriptRepository->GetScripts(episodeId);
}

Task<Result<List<ManagedEpisodeScriptModel>>> WorkshopService::SaveScripts(
    int64_t episodeId, int64_t cursor, List<ManagedEpisodeScriptModel> updatedScripts)
{
    return m_workshopEpisodeScriptRepository->UpdateScripts(episodeId, cursor, std::move(updatedScripts));
}

Task<EpisodeResult> WorkshopService::StoreEpisodeAndRefreshNovel(Task<EpisodeResult> request)
{
    auto const storage = m_cacheStorage.Current();
    auto const episode = co_await request;
    if (!episode.IsOk() || !(co_await GetNovel(episode.Value()->NovelId, true)).IsOk())
        co_return Error();
    storage->Episodes(episode.Value()->NovelId).Update(episode.Value());
    co_return episode;
}

}
