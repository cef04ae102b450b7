#include "screens/reading/favorite/FavoriteNovelButtonGroupViewPresenter.h"

#include "app/services/FavoriteNovelService.h"

namespace Plumvine::Screens
{

using enum FavoriteNovelState;

FavoriteNovelButtonGroupViewPresenter::FavoriteNovelButtonGroupViewPresenter(Ref<Services::FavoriteNovelService> service, int64_t novelId)
    : m_favoriteNovelService(std::move(service))
    , m_novelId(novelId)
{
}

Task<> FavoriteNovelButtonGroupViewPresenter::Fetch()
{
    m_state.Set(co_await GetFavorite(m_favoriteNovelService, m_novelId));
}

Task<Result<Unit>> FavoriteNovelButtonGroupViewPresenter::RegisterFavorite()
{
    return Change(m_favoriteNovelService->RegisterFavorite(m_novelId), FavoriteAndNotification);
}

Task<Result<Unit>> FavoriteNovelButtonGroupViewPresenter::UnregisterFavorite()
{
    return Change(m_favoriteNovelService->UnregisterFavorite(m_novelId), NotFavorite);
}

Task<Result<Unit>> FavoriteNovelButtonGroupViewPresenter::RegisterNotification()
{
    return Change(m_favoriteNovelService->RegisterNotification(m_novelId), FavoriteAndNotification);
}

Task<Result<Unit>> FavoriteNovelButtonGroupViewPresenter::UnregisterNotification()
{
    return Change(m_favoriteNovelService->UnregisterNotification(m_novelId), FavoriteOnly);
}

Task<Result<Unit>> FavoriteNovelButtonGroupViewPresenter::Change(Task<Result<Unit>> request, FavoriteNovelState onSuccess)
{
    auto const result = co_await request;
    if (result.IsOk())
        m_state.Set(onSuccess);
    co_return result;
}

}
