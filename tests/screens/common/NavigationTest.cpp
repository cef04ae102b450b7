/*
 * Tests the bar at the top of a scene and the row of tabs at the bottom. For the top bar, a
 * minimal scene passes its parameter on to the bar, and scenes are stacked so that a title tells
 * which one is in front. Questions asked before leaving are kept as open task sources, which lets
 * a test answer them late, with an error or not at all. The bottom bar is built anew for each
 * server setting and its tabs are read back as a string.
 */
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/tasks/TaskSource.h"
#include "models/account/ServerSettingModel.h"
#include "screens/common/navigation/BottomNavigationTabWidget.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/navigation/CommonTopView.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/screens/support/Widgets.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

namespace
{

using namespace Plumvine::Testing;
using testing::ElementsAre;

UI_VIEW(SceneWithTopView, CommonTopViewUIParameter, "Test/SceneWithTopView");

// The smallest scene that can hold the bar. It hands the parameter it was opened with straight to
// the bar, so one parameter type serves both.
class SceneWithTopView final : public UIScene
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIScene::OnSetup(parameter);
        Node().FindDown<CommonTopView>()->OnSetup(parameter);
    }
};

TRELLIS_COMPONENT(SceneWithTopView);

class TopView : public UIFixture
{
protected:
    TopView()
    {
        DefineLayout("Test/SceneWithTopView", R"(<SceneWithTopView fill=""><Include layout="Screens/Common/TopView"/></SceneWithTopView>)");
        // A first scene has to lie underneath, or going back would have nowhere to lead.
        Open({.TitleText = "first"});
    }

    Ref<CommonTopView> Open(CommonTopViewUIParameter parameter)
    {
        // The tests stack several scenes of this one class, which has to be allowed explicitly.
        m_service->ShowSceneUI<SceneWithTopView>(std::move(parameter), {.AllowSameScene = true});
        StepSeconds(0.5);
        return m_service->CurrentScene()->Node().FindDown<CommonTopView>();
    }

    Ref<CommonTopView> OpenGuarded()
    {
        // Each attempt to leave adds an unanswered question and waits for its result. The size of
        // the queue is thus the number of times the bar has asked.
        return Open({.TitleText = "guarded", .OnWillBack = [this] { return m_questions.emplace_back().Get(); }});
    }

    std::string TitleOnView() const { return m_service->CurrentScene()->Node().FindDown<CommonTopView>()->Title(); }

    // A deque keeps references to its elements valid when more are added at the end, so earlier
    // questions stay in place while new ones come.
    std::deque<TaskSource<bool>> m_questions;
};

TEST_F(TopView, AsksOnceAtATimeAndLeavesOnYesAlone)
{
    LogCapture const log;
    auto const bar = OpenGuarded();
    Tap(Named(bar->Node(), "backButton"));
    // The first question is still open, so this second attempt must not ask again.
    bar->Back();
    ASSERT_EQ(m_questions.size(), 1);

    m_questions[0].TrySetResult(false);
    bar->Back();
    // An error counts as a refusal: the scene stays, the error is logged once, and the bar can ask
    // again afterwards.
    m_questions.at(1).TrySetError(std::make_exception_ptr(std::runtime_error("no answer")));
    EXPECT_EQ(TitleOnView(), "guarded");
    EXPECT_THAT(log.Lines(), ElementsAre(testing::HasSubstr("no answer")));

    bar->Back();
    m_questions.at(2).TrySetResult(true);
    EXPECT_EQ(TitleOnView(), "first");
}

TEST_F(TopView, ALateYesClosesNoOtherScene)
{
    OpenGuarded()->Back();
    Open({.TitleText = "on top"});
    // The scene that asked is now covered. Its late yes must not take away the one on top.
    m_questions.at(0).TrySetResult(true);
    EXPECT_EQ(TitleOnView(), "on top");

    OpenGuarded()->Back();
    // Here the asking scene has already been left by another way when the yes arrives, so a second
    // step back would close the wrong scene.
    m_service->BackSceneUI();
    m_questions.at(1).TrySetResult(true);
    EXPECT_EQ(TitleOnView(), "on top");
}

TEST_F(TopView, ABackActionStandsInForLeavingEvenWhenItsOwnerIsGone)
{
    auto owner = Make<Object>();
    int calls = 0;
    auto const bar = Open({.TitleText = "second", .BackButton = {false, {owner.Get(), [&] { ++calls; }}}});
    EXPECT_FALSE(Named(bar->Node(), "backButton").IsActive());

    bar->Back();
    owner.Reset();
    // With its owner gone the action no longer runs, so the count stays at 1. The bar must still
    // not fall back to leaving the scene.
    bar->Back();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(TitleOnView(), "second");
}

TEST_F(TopView, PlacesIconsThenTheTextButtonThenTheScenesViewWhichItShowsAndHides)
{
    Subject<SideTextButtonState> const state;
    int saves = 0;
    auto const own = SceneObject::Create("own")->Add<UIBase>();
    auto const bar = Open({.RightButtonGroupBuilder = [&](UIService&) { return own; },
        .RightButtons = {{Icon68Type::SHOP}, {Icon68Type::SEARCH}},
        .SideTextButtonParam = SideTextButtonWidgetParameter{.Binder = state.Values(), .OnClick = {own.Get(), [&] { ++saves; }}}});

    std::vector<std::string> names;
    // The order of the children in the shared row is the order of placement. The third name
    // belongs to the text button and is left open.
    for (auto const& child : own->Node().Parent()->Children())
        names.push_back(child->Name());
    ASSERT_EQ(names.size(), 4);
    EXPECT_THAT(names, ElementsAre("SHOP", "SEARCH", testing::_, "own"));

    auto& textButton = bar->Node().FindDown<SideTextButtonWidget>()->Node();
    // A disabled state must swallow the tap. The default state emitted next lets the same button
    // work again.
    state.Emit({.ErrorCheck = true, .Enabled = false});
    Tap(textButton);
    EXPECT_EQ(saves, 0);
    state.Emit({});
    Tap(textButton);
    EXPECT_EQ(saves, 1);

    bar->Hide();
    EXPECT_FALSE(own->Node().IsActive());
    bar->Show();
    EXPECT_TRUE(own->Node().IsActiveInHierarchy());
}

using BottomNavigation = UIFixture;

TEST_F(BottomNavigation, HasThePremiumTabOnlyWhereTheServerSellsPasses)
{
    struct Case
    {
        TicketUseMethod Method;
        NavigationTabType Host;
        std::string Tabs;
    };
    for (auto const& [method, host, expected] :
        std::vector<Case>{{TicketUseMethod::PremiumPass, NavigationTabType::LIBRARY, "HOME PREMIUM [LIBRARY] WORKSHOP CUSTOMIZING USER "},
            {TicketUseMethod::General, NavigationTabType::LIBRARY, "HOME [LIBRARY] WORKSHOP CUSTOMIZING USER "},
            {TicketUseMethod::Individual, NavigationTabType::PREMIUM, "HOME LIBRARY WORKSHOP CUSTOMIZING USER "}})
    {
        App::Register(ServerSettingModel{.TicketUseMethod = method});
        auto const bar = ShowWidget<BottomNavigationView>();
        bar->OnSetup(BottomNavigationViewParameter{host});
        StepFrames();

        std::string tabs;
        for (auto const& tab : bar->Node().FindAllDown<BottomNavigationTabWidget>())
        {
            // The active tab is recognised by its text colour and put in brackets, so one string
            // checks order, presence and selection.
            auto const isActive = tab->Node().FindDown<Text>()->Colour() == StyleSheet::Colour("accent");
            tabs += isActive ? "[" + ToString(tab->Type()) + "] " : ToString(tab->Type()) + " ";
        }
        EXPECT_EQ(tabs, expected);
        // The setting is removed so that the next case can register its own.
        App::Unregister<ServerSettingModel>();
    }
}

}

}
