#include "screens/browse/home/ShelvesScene.h"

#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/tasks/Combinators.h"
#include "engine/tween/Tween.h"
#include "screens/browse/home/RecommendationLists.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/browse/lists/NovelListView.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/navigation/CommonTopView.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

using namespace Services;

TRELLIS_COMPONENT(ShelvesScene);

namespace
{

NovelPageSource RecentlyRead(NovelGradeType grade)
{
    return [grade](int64_t cursor)
    { return App::Get<ContentService>()->GetLibraryContentNovels(LibraryType::RECORDED, cursor, grade, 10, false); };
}

NovelPageSource RecentlyPublished(NovelGradeType grade, int pageSize)
{
    return [=](int64_t cursor) { return App::Get<ContentService>()->GetRecentlyPublishedNovels(grade, cursor, pageSize, false); };
}

}

void ShelvesScene::SetUpShelves(Shelves shelves)
{
    m_shelves = std::move(shelves);
    m_eventView->OnSetup(EventListViewParameter{m_shelves.Banners});
    SetUpRecentlyRead();
    SetUpRecentlyPublished();
}

void ShelvesScene::SetUpRecentlyRead()
{
    Callback<> const showAll{this, [this] { Service().ShowSceneUI<NovelListScreen_Library>(); }};
    m_recentlyReadNovelListView->OnSetup(NovelListViewParameter{
        .ScrollType = ListScrollType::Horizontal,
        .TitleParam = {.Size = 32},
        .ListTopViewWidgetParam = {.MoreButton = {.Enable = true, .OnClick = showAll}},
        .OnFetchAsync = RecentlyRead(m_shelves.Grade),
    });
    m_recentlyReadNovelListView->SetTitle(GetString(m_shelves.RecentlyReadTitle));
}

void ShelvesScene::SetUpRecentlyPublished()
{
    Callback<> const showAll{this, [this] { ShowRecentlyPublishedScreen(); }};
    m_recentlyPublishedNovelListView->OnSetup(NovelListViewParameter{
        .ScrollType = ListScrollType::Horizontal,
        .TitleParam = {.Size = 30, .Color = StyleSheet::Colour("white")},
        .ListTopViewWidgetParam = {.MoreButton = {.Enable = true, .OnClick = showAll}},
        .OnFetchAsync = RecentlyPublished(m_shelves.Grade, m_shelves.RecentlyPublishedPageSize),
    });
    m_recentlyPublishedNovelListView->SetTitle(GetString(m_shelves.RecentlyPublishedTitle));
}

void ShelvesScene::ShowRecentlyPublishedScreen()
{
    NovelListScreenUIParameter screen{.GradeType = m_shelves.Grade, .TitleText = m_shelves.RecentlyPublishedTitle.Value()};
    screen.ListViewParam.OnFetchAsync = RecentlyPublished(m_shelves.Grade, 20);
    screen.ListViewParam.ContentPadding = NovelListScreenUIParameter::contentPadding;
    Service().ShowSceneUI<RecentlyPublishedNovelListScreen>(std::move(screen));
}

void ShelvesScene::OnShow()
{
    m_eventView->Show();
    Run(ShowAsync(WhileShown()->DestroyToken()));
}

bool ShelvesScene::IsIncomplete() const
{
    return m_recentlyReadNovelListView->HasInitializationFailed() || m_recentlyPublishedNovelListView->HasInitializationFailed()
        || OwnList().HasInitializationFailed();
}

// Each shelf shows by itself as soon as it is known.
Task<> ShelvesScene::ShowAsync(CancellationToken whileShown)
{
    GetRecommendNovels();
    auto const [isReadCancelled, isPublishedCancelled, isOwnCancelled] = co_await WhenAll(
        m_recentlyReadNovelListView->FetchAsync(), m_recentlyPublishedNovelListView->FetchAsync(), OwnList().FetchAsync());
    if (!isReadCancelled && !isPublishedCancelled && !isOwnCancelled)
        co_await OnListsFetchedAsync(whileShown);
    co_await App::Get<ContentService>()->RefreshRecommendContentNovels(m_shelves.Grade);
    GetRecommendNovels();
}

void ShelvesScene::GetRecommendNovels()
{
    auto const answer = App::Get<ContentService>()->GetRecommendContentNovels(m_shelves.Grade, RecommendationLists::rowCount);
    auto const groups = answer.IsOk() ? answer.Value() : List<RecommendContent>();
    if (std::exchange(m_recommendations, groups) != groups)
        m_recommendationLists->Show(groups);
}

}
