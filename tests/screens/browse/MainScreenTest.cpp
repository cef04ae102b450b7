#include "screens/browse/home/MainScreen.h"

#include "app/platform/EmptyNotificationService.h"
#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "models/account/ServerSettingModel.h"
#include "screens/browse/categories/NovelCategoryAdapter.h"
#include "screens/browse/home/MainScreenParameter.h"
#include "screens/browse/home/RecommendationLists.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/browse/lists/NovelRankingVerticalListView.h"
#include "screens/common/navigation/CommonTopView.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/screens/support/ScriptedPages.h"
#include "tests/screens/support/SignedInFixture.h"
#include "tests/screens/support/Widgets.h"
#include "ui/controls/icons/NavigatorIconButtonWidget.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;

namespace
{

class MainScreenTest : public SignedInFixture
{
protected:
    MainScreenTest()
    {
        App::Register(ServerSettingModel{.TicketUseMethod = TicketUseMethod::PremiumPass});
        App::Register<Services::INotificationService>(Make<Services::EmptyNotificationService>());
    }

    void Open()
    {
        m_service->ShowSceneUI<MainScreen>();
        m_screen = &m_service->CurrentScene()->Node();
    }

    void Prefetch() const { ASSERT_TRUE(Await(App::Get<Services::ContentService>()->FetchNovels(20)).IsOk()); }

    template<class Outer, class Inner>
    Ref<Button> ButtonOf() const
    {
        return m_screen->FindDown<Outer>()->Node().template FindDown<Inner>()->Node().template FindDown<Button>();
    }

    Ref<SceneObject> m_screen;
};

TEST_F(MainScreenTest, FailuresHideNoOtherShelfAndAreToldOnce)
{
    Prefetch();
    for (auto const* const request : {"GET /content/novels/recorded", "GET /content/novels/new", "GET /operation/event/banners/main"})
        m_server.FailNext(request);
    Open();
    EXPECT_TRUE(m_screen->FindDown<RecommendationLists>()->Node().FindDown<NovelListItemView>());
    Settle();
    EXPECT_TRUE(m_screen->FindDown<NovelRankingVerticalListView>()->Node().FindDown<NovelListItemView>()->IsActiveAndEnabled());
    EXPECT_EQ(m_server.TakeGlobalErrors().size(), 1u);
}

TEST_F(MainScreenTest, TheReminderNeverShowsOverAnotherScreen)
{
    SignIn(Sample::newReader);
    Prefetch();
    ScriptedPages pages;
    auto const cover
        = [&] { m_service->ShowSceneUI<RecentlyPublishedNovelListScreen>({.ListViewParam = {.OnFetchAsync = pages.Source()}}); };

    Open();
    cover();
    Settle();
    EXPECT_TRUE(m_service->Popups().empty()) << "the answer came late";

    m_service->BackSceneUI();
    Settle();
    EXPECT_EQ(m_service->Popups().size(), 1u);
    cover();
    StepSeconds(0.5);
    EXPECT_TRUE(m_service->Popups().empty());
}

TEST_F(MainScreenTest, EachButtonAsksForItsScreen)
{
    Prefetch();
    Open();
    Settle();
    StepSeconds(0.3);
    auto const tab = [this](std::string const& name) { return Named(*m_screen, "BottomNavigationTabWidget_" + name).FindDown<Button>(); };

    for (auto const& [button, scene] : std::initializer_list<std::pair<Ref<Button>, std::string>>{
             {ButtonOf<CommonTopView, NavigatorIconButtonWidget>(), "SearchNovelListScreen"},
             {ButtonOf<NovelRecentlyReadHorizontalListView, ListMoreButtonWidget>(), "NovelListScreen_Library"},
             {ButtonOf<NovelRecentlyReadHorizontalListView, NovelListItemView>(), "ContentNovelScreen"},
             {ButtonOf<NovelRecentlyPublishedHorizontalListView, ListMoreButtonWidget>(), "RecentlyPublishedNovelListScreen"},
             {ButtonOf<NovelCategoryAdapter, Button>(), "NovelListScreen_Category"},
             {ButtonOf<NovelRankingVerticalListView, ListMoreButtonWidget>(), "NovelListScreen_Ranking"},
             {ButtonOf<RecommendationLists, NovelListItemView>(), "ContentNovelScreen"},
             {tab("PREMIUM"), "PremiumScreen"},
             {tab("LIBRARY"), "NovelListScreen_Library"},
             {tab("WORKSHOP"), "WorkshopNovelListScreen"},
             {tab("CUSTOMIZING"), "CharacterManagementScreen"},
             {tab("USER"), "UserScreen"},
         })
    {
        button->Click();
        EXPECT_EQ(m_service->CurrentScene()->ClassName(), scene);
        m_service->BackSceneUI();
    }
}

}

}
