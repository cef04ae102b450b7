#include "app/services/FavoriteNovelService.h"

#include "api/novels/FavoriteNovelRepository.h"
#include "app/services/ContentService.h"
#include "app/services/caches/GetOrMake.h"
#include "app/services/caches/Held.h"

namespace Plumvine::Services
{

using Network::FavoriteNovelPacket;

namespace
{

constexpr FavoriteNovelPacket noRecord; // The answer for a novel that is no favourite.

bool IsRecord(FavoriteNovelPacket const& favorite)
{
    return favorite != noRecord;
}

}

struct FavoriteNovelService::Cache
{
    std::map<int64_t, Owned<Held<FavoriteNovelPacket>>> Novels;

    Held<FavoriteNovelPacket>& OfNovel(int64_t novelId) { return GetOrMake(Novels, novelId); }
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
    cache->Novels.clear();
    for (auto const& favorite : favorites.Value())
        cache->OfNovel(favorite.NovelId).Put(favorite, mark);
    co_return Ok();
}

Task<Result<bool>> FavoriteNovelService::IsFavorite(int64_t novelId)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const favorite = co_await Find(novelId);
    if (!favorite.IsOk())
        co_return Error();
    co_return Ok(IsRecord(favorite.Value()));
}

Task<Result<bool>> FavoriteNovelService::AllowsNotification(int64_t novelId)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const favorite = co_await Find(novelId);
    if (!favorite.IsOk() || !IsRecord(favorite.Value()))
        co_return Error();
    co_return Ok(favorite.Value().IsSubscribe);
}

Task<Result<Unit>> FavoriteNovelService::RegisterFavorite(int64_t novelId)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const cache = m_cache.Current();
    if (cache->OfNovel(novelId).Shown().Value())
    {
        auto const known = co_await Find(novelId);
        if (known.IsOk() && IsRecord(known.Value()))
            co_return Ok();
    }
    auto const created = co_await m_repository->Create(novelId);
    if (!created.IsOk())
        co_return Error();
    cache->OfNovel(novelId).Put(created.Value());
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
    cache->Novels.erase(novelId);
    co_await ReloadLibrary();
    co_return Ok();
}

void FavoriteNovelService::Reset()
{
    m_cache.Reset();
}

Task<Result<FavoriteNovelPacket>> FavoriteNovelService::Find(int64_t novelId)
{
    auto const cache = m_cache.Current();
    auto const favorite = co_await cache->OfNovel(novelId).Read([=, this] { return Fetch(novelId); });
    if (favorite.IsOk() && !IsRecord(favorite.Value()))
        cache->Novels.erase(novelId);
    co_return favorite;
}

Task<Result<FavoriteNovelPacket>> FavoriteNovelService::Fetch(int64_t novelId)
{
    auto const favorite = co_await m_repository->FindByNovelId(novelId);
    if (favorite.IsOk())
        co_return Ok(favorite.Value());
    if (favorite.Error() == ErrorCode::INVALID_NOVEL_ID)
        co_return Ok(noRecord);
    co_return Error();
}

Task<Result<Unit>> FavoriteNovelService::SetNotification(int64_t novelId, bool isSubscribe)
{
    Turn const turn(*this);
    co_await turn.Come();
    auto const cache = m_cache.Current();
    auto const favorite = co_await Find(novelId);
    if (!favorite.IsOk() || !IsRecord(favorite.Value()))
        co_return Error();
    if (favorite.Value().IsSubscribe == isSubscribe)
        co_return Ok();
    auto const updated = co_await m_repository->Update(favorite.Value().With(isSubscribe));
    if (!updated.IsOk())
        co_return Error();
    cache->OfNovel(novelId).Put(updated.Value());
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
