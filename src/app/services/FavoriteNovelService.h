#pragma once

#include "api/Repositories.h"
#include "app/services/caches/PerAccount.h"
#include "engine/tasks/TaskSource.h"

namespace Plumvine::Network
{
struct FavoriteNovelPacket;
}

namespace Plumvine::Services
{

class ContentService;

// The reader's favourites, each with whether its updates are announced. Calls for single novels take their turns, since each of
// them decides by what the ones before have left in the cache.
class FavoriteNovelService final : public Object
{
public:
    FavoriteNovelService(Ref<Network::IFavoriteNovelRepository>, Ref<ContentService>, Ref<AccountService>);

    Task<Result<Unit>> FetchFavoriteNovels();
    Task<Result<bool>> IsFavorite(int64_t novelId);

    // An error for a novel that is no favourite.
    Task<Result<bool>> AllowsNotification(int64_t novelId);

    Task<Result<Unit>> RegisterFavorite(int64_t novelId);
    Task<Result<Unit>> UnregisterFavorite(int64_t novelId);
    Task<Result<Unit>> RegisterNotification(int64_t novelId) { return SetNotification(novelId, true); }
    Task<Result<Unit>> UnregisterNotification(int64_t novelId) { return SetNotification(novelId, false); }
    void Reset();

private:
    class Turn;
    struct Cache;

    // An empty record for a novel that is no favourite.
    Task<Result<Network::FavoriteNovelPacket>> Find(int64_t novelId);
    Task<Result<Network::FavoriteNovelPacket>> Fetch(int64_t novelId);
    Task<Result<Unit>> SetNotification(int64_t novelId, bool isSubscribe);
    Task<> ReloadLibrary();

    Ref<Network::IFavoriteNovelRepository> m_repository;
    Ref<ContentService> m_contentService;
    PerAccount<Cache> m_cache;
    TaskSource<> m_lastTurn;
};

}
