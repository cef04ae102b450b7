#include "screens/browse/home/MainScreen.h"

#include "app/AppDialogs.h"
#include "app/OwnSharedTicketsFloatingButtonVisibleHandler.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/account/UserScreenParameter.h"
#include "screens/browse/categories/CategoryNovelsScreenUIParameter.h"
#include "screens/browse/categories/NovelCategoryAdapter.h"
#include "screens/browse/home/NotificationSetup.h"
#include "screens/browse/lists/NovelRankingVerticalListView.h"
#include "screens/browse/ranking/RankingScreenParameter.h"
#include "screens/common/ScreenUtility.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/navigation/CommonTopView.h"
#include "ui/UIService.h"
#include "ui/dialogs/BottomToastPopup.h"
#include "ui/dialogs/BottomToastPopupParameter.h"

#include <algorithm>

namespace Plumvine::Screens
{

using namespace Services;

TRELLIS_COMPONENT(MainScreen);

void MainScreen::OnSetup(UIParameter const& parameter)
{
    ShelvesScene::OnSetup(parameter);
    SetUpBars();
    SetUpShelves({.Grade = NovelGradeType::FREE,
        .Banners = EventBannerType::MAIN,
        .RecentlyReadTitle = "HOME_TEXT_RECENT_LIST",
        .RecentlyPublishedTitle = "HOME_TEXT_NEW_LIST",
        .RecentlyPublishedPageSize = 20});
    SetUpCategories();
    SetUpRanking();
    Run(SetupNotificationSettings(DestroyToken()));
}

void MainScreen::OnClose()
{
    AppDialogs::ConfirmExit(Service());
}

void MainScreen::OnDestroyed()
{
    CloseToast();
    m_SelectedCategory.Dispose();
}

NovelListView& MainScreen::OwnList() const
{
    return *m_rankingNovelListView;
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

// An answer that comes after the reader has left must not put the toast over another screen.
Task<> MainScreen::CheckHasEmail(CancellationToken whileShown)
{
    whileShown.ThrowIfCancelled();
    CloseToast();
    auto const verified = co_await App::Get<AccountService>()->CheckEmailVerified();
    whileShown.ThrowIfCancelled();
    if (verified.IsOk())
        co_return;
    m_toastPopup = Service().ShowPopup<BottomToastPopup>({
        .VisibleIcon = true,
        .Message = GetString("USER_TEXT_NOTI_VERIFY_EMAIL"),
        .ButtonText = GetString("COMMON_TEXT_SHORTCUT"),
        .BottomHeight = HeightBelowToast(),
        .OnClick = {this, [this] { Service().ShowSceneUI<UserScreen>(); }},
    });
}

// The button of the shared tickets stands on the bottom bar.
float MainScreen::HeightBelowToast() const
{
    auto height = m_bottomNavigationView->Node().Size().Y;
    for (auto const& popup : Service().Popups())
    {
        if (auto const button = popup.As<IFloatingButtonPopup>())
            height = std::max(height, button->TopEdge());
    }
    return height;
}

void MainScreen::CloseToast()
{
    if (auto const toast = std::exchange(m_toastPopup, nullptr))
        toast->OnClickClose();
}

}
