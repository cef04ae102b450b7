#include "app/services/FavoriteNovelService.h"

#include "app/services/ContentService.h"

namespace Plumvine::Services
{

// A place in the line, which is given up on every way out.
class FavoriteNovelService::Turn
{
public:
    explicit Turn(FavoriteNovelService& service)
        : m_former(std::exchange(service.m_lastTurn, m_own))
    {
    }

    Turn(Turn const&) = delete;
    ~Turn() { m_own.TrySetResult(); }

    Task<> Come() const { return m_former.Get(); }

private:
    TaskSource<> m_own;
    TaskSource<> m_former;
};

FavoriteNovelService::FavoriteNovelService(
    Ref<Network::IFavoriteNovelRepository> repository, Ref<ContentService> contentService, Ref<AccountService> accountService)
    : m_repository(std::move(repository))
    , m_contentService(std::move(contentService))
    , m_cache(this, *accountService)
{
    m_lastTurn.TrySetResult();
}

Task<Result<Unit>> FavoriteNovelService::FetchFavoriteNovels()
{
    auto const cache = m_cache.Current();
    auto const favorites = co_await m_repository->FindAll();
    if (!favorites.IsOk())
        co_return Error();
    cache->clear();
    for (auto const& favorite : favorites.Value())
        cache->emplace(favorite.NovelId, favorite);
    co_return Ok();
}

Task<Result<bool>> FavoriteNovelService::IsFavorite(int64_t novelId)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const favorite = co_await Find(novelId);
    if (!favorite.IsOk() && favorite.Error() != ErrorCode::INVALID_NOVEL_ID)
        co_return Error();
    co_return Ok(favorite.IsOk());
}

Task<Result<bool>> FavoriteNovelService::AllowsNotification(int64_t novelId)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const favorite = co_await Find(novelId);
    if (!favorite.IsOk())
        co_return Error();
    co_return Ok(favorite.Value().IsSubscribe);
}

Task<Result<Unit>> FavoriteNovelService::RegisterFavorite(int64_t novelId)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const cache = m_cache.Current();
    if (cache->contains(novelId))
        co_return Ok();
    auto const created = co_await m_repository->Create(novelId);
    if (!created.IsOk() || !co_await ReloadLibrary())
        co_return Error();
    cache->insert_or_assign(created.Value().NovelId, created.Value());
    co_return Ok();
}

Task<Result<Unit>> FavoriteNovelService::UnregisterFavorite(int64_t novelId)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const cache = m_cache.Current();
    if (co_await m_repository->Delete(novelId) != ErrorCode::OK || !co_await ReloadLibrary())
        co_return Error();
    cache->erase(novelId);
    co_return Ok();
}

Task<Result<FavoriteNovelPacket, ErrorCode>> FavoriteNovelService::Find(int64_t novelId)
{
    auto const cache = m_cache.Current();
    if (auto const cached = cache->find(novelId); cached != cache->end())
        co_return Ok(cached->second);
    auto const favorite = co_await m_repository->FindByNovelId(novelId);
    if (favorite.IsOk())
        cache->insert_or_assign(favorite.Value().NovelId, favorite.Value());
    co_return favorite;
}

Task<Result<Unit>> FavoriteNovelService::SetNotification(int64_t novelId, bool isSubscribe)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const cache = m_cache.Current();
    auto const favorite = co_await Find(novelId);
    if (!favorite.IsOk())
        co_return Error();
    if (favorite.Value().IsSubscribe == isSubscribe)
        co_return Ok();
    auto const updated = co_await m_repository->Update(favorite.Value().With(isSubscribe));
    if (!updated.IsOk())
        co_return Error();
    cache->insert_or_assign(updated.Value().NovelId, updated.Value());
    co_return Ok();
}

Task<bool> FavoriteNovelService::ReloadLibrary()
{
    constexpr int pageSize = 20;
    co_return (co_await m_contentService->GetLibraryContentNovels(LibraryType::FAVORITE, 0, NovelGradeType::ALL, pageSize, true)).IsOk();
}

}
