#pragma once

#include "screens/reading/favorite/FavoriteState.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Screens
{

using FavoriteNovelState = FavoriteState;

// The state changes when the server has agreed, and is None when it could not be fetched.
class FavoriteNovelButtonGroupViewPresenter final : public Presenter<FavoriteNovelState>
{
public:
    FavoriteNovelButtonGroupViewPresenter(Ref<Services::FavoriteNovelService>, int64_t novelId);

    Task<> Fetch();
    Task<Result<Unit>> RegisterFavorite();
    Task<Result<Unit>> UnregisterFavorite();
    Task<Result<Unit>> RegisterNotification();
    Task<Result<Unit>> UnregisterNotification();

private:
    Task<Result<Unit>> Change(Task<Result<Unit>> request, FavoriteNovelState onSuccess);

    Ref<Services::FavoriteNovelService> m_favoriteNovelService;
    int64_t m_novelId;
};

}
