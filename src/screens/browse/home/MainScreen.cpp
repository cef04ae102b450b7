#include "screens/browse/home/MainScreen.h"

#include "app/AppDialogs.h"
#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/tasks/Combinators.h"
#include "engine/tween/Tween.h"
#include "screens/account/UserScreenParameter.h"
#include "screens/browse/banners/EventListView.h"
#include "screens/browse/categories/CategoryNovelsScreenUIParameter.h"
#include "screens/browse/categories/NovelCategoryAdapter.h"
#include "screens/browse/home/NotificationSetup.h"
#include "screens/browse/home/RecommendationLists.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/browse/lists/NovelRankingVerticalListView.h"
#include "screens/browse/ranking/RankingScreenParameter.h"
#include "screens/common/ScreenUtility.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/navigation/CommonTopView.h"
#include "ui/UIService.h"
#include "ui/dialogs/BottomToastPopup.h"
#include "ui/dialogs/BottomToastPopupParameter.h"

namespace Plumvine::Screens
{

using namespace Services;

TRELLIS_COMPONENT(MainScreen);

namespace
{

constexpr float revealSeconds = 0.12f;

Task<Result<ContentNovelsModel>> FetchRecentlyRead(int64_t cursor)
{
    return App::Get<ContentService>()->GetLibraryContentNovels(LibraryType::RECORDED, cursor, NovelGradeType::FREE, 10, false);
}

Task<Result<ContentNovelsModel>> FetchRecentlyPublished(int64_t cursor)
{
    return App::Get<ContentService>()->GetRecentlyPublishedNovels(NovelGradeType::FREE, cursor, 20, false);
}

void ShowRecentlyPublishedScreen(UIService& service)
{
    NovelListScreenUIParameter screen{.GradeType = NovelGradeType::FREE, .TitleText = "HOME_TEXT_NEW_LIST"};
    screen.ListViewParam.OnFetchAsync = FetchRecentlyPublished;
    screen.ListViewParam.ContentPadding = NovelListScreenUIParameter::contentPadding;
    service.ShowSceneUI<RecentlyPublishedNovelListScreen>(std::move(screen));
}

}

void MainScreen::OnSetup(UIParameter const& parameter)
{
    m_canvasGroup->SetOpacity(0);
    m_canvasGroup->SetReceivesInput(false);
    UIScene::OnSetup(parameter);
    SetUpBars();
    m_eventView->OnSetup(EventListViewParameter{EventBannerType::MAIN});
    SetUpRecentlyRead();
    SetUpRecentlyPublished();
    SetUpCategories();
    SetUpRanking();
    Run(SetupNotificationSettings(DestroyToken()));
}

void MainScreen::OnClose()
{
    AppDialogs::ConfirmExit(Service());
}

void MainScreen::OnShow()
{
    Run(ShowAsync(WhileShown()->DestroyToken()));
}

void MainScreen::OnDestroyed()
{
    CloseToast();
    m_SelectedCategory.Dispose();
}

void MainScreen::SetUpBars()
{
    m_commonTopView->OnSetup(CommonTopViewUIParameter{
        .TitleText = "HOME_MENU_TITLE",
        .BackButton = {.Enable = false},
        .RightButtons = {{Icon68Type::SEARCH, {this, [this] { ScreenUtility::ShowSearchScreen(Service()); }}}},
    });
    m_bottomNavigationView->OnSetup(BottomNavigationViewParameter{NavigationTabType::HOME});
}

void MainScreen::SetUpRecentlyRead()
{
    Callback<> const showAll{this, [this] { Service().ShowSceneUI<NovelListScreen_Library>(); }};
    m_recentlyReadNovelListView->OnSetup(NovelListViewParameter{
        .ScrollType = ListScrollType::Horizontal,
        .TitleParam = {.Size = 32},
        .ListTopViewWidgetParam = {.MoreButton = {.Enable = true, .OnClick = showAll}},
        .OnFetchAsync = FetchRecentlyRead,
    });
    m_recentlyReadNovelListView->SetTitle(GetString("HOME_TEXT_RECENT_LIST"));
}

void MainScreen::SetUpRecentlyPublished()
{
    Callback<> const showAll{this, [this] { ShowRecentlyPublishedScreen(Service()); }};
    m_recentlyPublishedNovelListView->OnSetup(NovelListViewParameter{
        .ScrollType = ListScrollType::Horizontal,
        .TitleParam = {.Size = 30, .Color = StyleSheet::Colour("white")},
        .ListTopViewWidgetParam = {.MoreButton = {.Enable = true, .OnClick = showAll}},
        .OnFetchAsync = FetchRecentlyPublished,
    });
    m_recentlyPublishedNovelListView->SetTitle(GetString("HOME_TEXT_NEW_LIST"));
}

void MainScreen::SetUpCategories()
{
    m_categoryTabAdapter->Setup(m_SelectedCategory, false);
    m_SelectedCategory.WithoutCurrent().Subscribe(
        this, [this](Category category) { Service().ShowSceneUI<NovelListScreen_Category>({.SelectedCategory = category}); });
}

void MainScreen::SetUpRanking()
{
    Callback<> const showAll{this, [this] { Service().ShowSceneUI<NovelListScreen_Ranking>(); }};
    m_rankingNovelListView->OnSetup(NovelListViewParameter{
        .ScrollType = ListScrollType::None,
        .ItemCount = NovelRankingVerticalListView::rowCount,
        .ListTopViewWidgetParam = {.MoreButton = {.Enable = true, .MoreCount = 0, .OnClick = showAll}},
        .TabViewParam = {.Enable = true, .EnumType = NovelTabViewParameter::Of<NovelRankType>(), .LocalKey = "HOME_TEXT_RANKING_{0}"},
        .OnFetchAsync = NovelRankingVerticalListView::SourceFor(NovelRankType::DAY),
    });
    m_rankingNovelListView->SetTitle(GetString("HOME_TEXT_RANKING"));
}

// Whatever goes wrong on the way, the reader must not be left before an empty screen.
Task<> MainScreen::ShowAsync(CancellationToken whileShown)
{
    Finally const reveal([this] { Reveal(); });
    auto const [isReadCancelled, isPublishedCancelled, isRankingCancelled] = co_await WhenAll(
        m_recentlyReadNovelListView->FetchAsync(), m_recentlyPublishedNovelListView->FetchAsync(), m_rankingNovelListView->FetchAsync());
    if (isReadCancelled || isPublishedCancelled || isRankingCancelled)
        co_return;
    co_await CheckHasEmail(whileShown);
    GetRecommendNovels();
}

// An answer that comes after the reader has left must not put the toast over another screen.
Task<> MainScreen::CheckHasEmail(CancellationToken whileShown)
{
    whileShown.ThrowIfCancelled();
    auto const verified = co_await App::Get<AccountService>()->CheckEmailVerified();
    whileShown.ThrowIfCancelled();
    if (verified.IsOk())
        co_return;
    m_toastPopup = Service().ShowPopup<BottomToastPopup>({
        .VisibleIcon = true,
        .Message = GetString("USER_TEXT_NOTI_VERIFY_EMAIL"),
        .ButtonText = GetString("COMMON_TEXT_SHORTCUT"),
        .BottomHeight = m_bottomNavigationView->Node().Size().Y,
        .OnClick = {this, [this] { Service().ShowSceneUI<UserScreen>(); }},
    });
}

void MainScreen::GetRecommendNovels()
{
    auto const groups = App::Get<ContentService>()->GetRecommendContentNovels(NovelGradeType::FREE, RecommendationLists::rowCount);
    m_recommendationLists->Show(groups.IsOk() ? groups.Value() : List<RecommendContent>());
}

void MainScreen::Reveal()
{
    if (!m_canvasGroup || m_canvasGroup->ReceivesInput())
        return;
    m_canvasGroup->SetReceivesInput(true);
    Run(Tween::Value(0.0f, 1.0f, revealSeconds, [this](float opacity) { m_canvasGroup->SetOpacity(opacity); }).Play(this));
}

void MainScreen::CloseToast()
{
    if (auto const toast = std::exchange(m_toastPopup, nullptr))
        toast->OnClickClose();
}

}
