#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"

namespace Plumvine::Services
{
class FavoriteNovelService;
}

namespace Plumvine::Screens
{

enum class FavoriteState
{
    None, // Not known.
    NotFavorite,
    FavoriteOnly,
    FavoriteAndNotification,
};

inline bool IsFavorite(FavoriteState state)
{
    return state == FavoriteState::FavoriteOnly || state == FavoriteState::FavoriteAndNotification;
}

// What a tap on the heart or on the bell asks for; the state itself where the tap means nothing.
FavoriteState AfterFavoriteTap(FavoriteState);
FavoriteState AfterNotificationTap(FavoriteState);

// None after a failure.
Task<FavoriteState> GetFavorite(Ref<Services::FavoriteNovelService>, int64_t novelId);
Task<Result<Unit>> ChangeFavorite(Services::FavoriteNovelService&, int64_t novelId, FavoriteState from, FavoriteState to);

}
