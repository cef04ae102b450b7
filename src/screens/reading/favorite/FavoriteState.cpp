#include "screens/reading/favorite/FavoriteState.h"

#include "app/services/FavoriteNovelService.h"

namespace Plumvine::Screens
{

using enum FavoriteState;

FavoriteState AfterFavoriteTap(FavoriteState state)
{
    if (state == None)
        return state;
    return IsFavorite(state) ? NotFavorite : FavoriteAndNotification;
}

FavoriteState AfterNotificationTap(FavoriteState state)
{
    if (!IsFavorite(state))
        return state;
    return state == FavoriteOnly ? FavoriteAndNotification : FavoriteOnly;
}

Task<FavoriteState> GetFavorite(Ref<Services::FavoriteNovelService> service, int64_t novelId)
{
    auto const isFavorite = co_await service->IsFavorite(novelId);
    if (!isFavorite.IsOk())
        co_return None;
    if (!isFavorite.Value())
        co_return NotFavorite;
    auto const notifies = co_await service->AllowsNotification(novelId);
    if (!notifies.IsOk())
        co_return None;
    co_return notifies.Value() ? FavoriteAndNotification : FavoriteOnly;
}

Task<Result<Unit>> ChangeFavorite(Services::FavoriteNovelService& service, int64_t novelId, FavoriteState from, FavoriteState to)
{
    if (IsFavorite(from) != IsFavorite(to))
        return IsFavorite(to) ? service.RegisterFavorite(novelId) : service.UnregisterFavorite(novelId);
    return to == FavoriteAndNotification ? service.RegisterNotification(novelId) : service.UnregisterNotification(novelId);
}

}
