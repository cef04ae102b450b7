#include "app/services/FavoriteNovelService.h"

#include "api/novels/FavoriteNovelRepository.h"
#include "app/services/ContentService.h"
#include "app/services/caches/Renew.h"

namespace Plumvine::Services
{

using Network::FavoriteNovelPacket;

struct FavoriteNovelService::Cache
{
    struct Known
    {
        FavoriteNovelPacket Favorite;
        Network::ReadMark Mark;
    };

    std::map<int64_t, Known> Favorites; // By their novels.

    void Put(FavoriteNovelPacket const& favorite, Network::ReadMark mark)
    {
        Favorites.insert_or_assign(favorite.NovelId, Known{favorite, mark});
    }
};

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
    auto const mark = Network::Freshness::Now();
    auto const favorites = co_await m_repository->FindAll();
    if (!favorites.IsOk())
        co_return Error();
    cache->Favorites.clear();
    for (auto const& favorite : favorites.Value())
        cache->Put(favorite, mark);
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
    if (cache->Favorites.contains(novelId) && (co_await Find(novelId)).IsOk())
        co_return Ok();
    auto const mark = Network::Freshness::Now();
    auto const created = co_await m_repository->Create(novelId);
    if (!created.IsOk())
        co_return Error();
    cache->Put(created.Value(), mark);
    co_await ReloadLibrary();
    co_return Ok();
}

Task<Result<Unit>> FavoriteNovelService::UnregisterFavorite(int64_t novelId)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const cache = m_cache.Current();
    if (co_await m_repository->Delete(novelId) != ErrorCode::OK)
        co_return Error();
    cache->Favorites.erase(novelId);
    co_await ReloadLibrary();
    co_return Ok();
}

void FavoriteNovelService::Reset()
{
    m_cache.Reset();
}

Task<Result<FavoriteNovelPacket, ErrorCode>> FavoriteNovelService::Find(int64_t novelId)
{
    auto const cache = m_cache.Current();
    std::optional<Cache::Known> known;
    if (auto const found = cache->Favorites.find(novelId); found != cache->Favorites.end())
        known = found->second;
    if (known && Network::Freshness::Covers(known->Mark))
        co_return Ok(known->Favorite);

    auto const mark = Network::Freshness::Now();
    auto const request = [=, this] { return m_repository->FindByNovelId(novelId); };
    auto const favorite = co_await (known ? Network::WebServiceHelper::Quietly(request) : request());
    if (favorite.IsOk())
        cache->Put(favorite.Value(), mark);
    else if (favorite.Error() == ErrorCode::INVALID_NOVEL_ID)
        cache->Favorites.erase(novelId);
    else if (known)
        co_return Ok(known->Favorite);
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
    auto const mark = Network::Freshness::Now();
    auto const updated = co_await m_repository->Update(favorite.Value().With(isSubscribe));
    if (!updated.IsOk())
        co_return Error();
    cache->Put(updated.Value(), mark);
    co_return Ok();
}

// After a change that the server has made. A failure here would read as a failed change.
Task<> FavoriteNovelService::ReloadLibrary()
{
    constexpr int pageSize = 20;
    co_await Network::WebServiceHelper::Quietly(
        [this] { return m_contentService->GetLibraryContentNovels(LibraryType::FAVORITE, 0, NovelGradeType::ALL, pageSize, true); });
}

}
