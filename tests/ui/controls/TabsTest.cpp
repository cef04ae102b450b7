/*
 * Checks that a tab controller, the bar drawn for it and the contents behind it stay in step. The
 * controller holds the selection and announces its changes; the view follows with the underline
 * and with showing or hiding contents. The contents write their shows and hides into one shared
 * string, so a single comparison covers both what happened and in which order.
 */
#include "engine/drawing/Image.h"
#include "tests/engine/support/Touch.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/controls/DefaultTabBarView.h"
#include "ui/controls/TabView.h"

namespace Corvelle::UI
{

using namespace Testing;

namespace
{

// Leaves "+b" when the content named b is shown and "-b" when it is hidden. It keeps a reference,
// so the string has to outlive it.
struct NotingContent : UIBase
{
    explicit NotingContent(std::string& notes)
        : Notes(notes)
    {
    }

    void OnShow() override { Notes += "+" + Node().Name(); }
    void OnHide() override { Notes += "-" + Node().Name(); }

    std::string& Notes;
};

class TabViewTest : public UIFixture
{
protected:
    void SetUpView(int tabIndex, bool showsLoneLine)
    {
        auto const content = [this](char const* name) -> Ref<UIBase> { return SceneObject::Create(name)->Add<NotingContent>(notes); };
        view->OnSetup(TabViewParameter{
            .Controller = controller,
            .TabBarBuilder = DefaultTabBarView::CreateTextTabBarBuilder({"A", "B"}, showsLoneLine),
            .ContentsBuilder = [=](UIService&) { return std::vector{content("a"), content("b")}; },
            .Tab_Index = tabIndex,
        });
    }

    SceneObject& Item(int index) const { return view->Node().FindDown<TabBarView>()->TabBarItems()[index]->Node(); }

    // Gives the first tab whose line exists and is not fully transparent, or noTab. It looks at
    // what is drawn and not at the controller, so a selected tab can still yield noTab.
    int UnderlinedTab() const
    {
        for (auto const index : {0, 1})
        {
            if (auto const line = Item(index).Child("line"); line && line->Find<Image>()->Colour().A > 0)
                return index;
        }
        return ITabController::noTab;
    }

    std::string notes;
    std::shared_ptr<DefaultTabController> controller = std::make_shared<DefaultTabController>(2, 0);
    Ref<TabView> view = ShowOnCanvas(R"(<Include layout="Screens/Common/Tab/TabView"/>)")->Find<TabView>();
};

}

TEST(DefaultTabController, SelectsOnlyActiveTabs)
{
    EXPECT_EQ(DefaultTabController(2, 2).TabIndex(), -1);
    EXPECT_EQ(DefaultTabController(-3, 0).TabIndex(), -1);

    DefaultTabController controller(3, 0);
    auto const listener = Make<Object>();
    std::string heard;
    controller.OnTabIndexChanged.Connect(
        listener.Get(), [&](int index) { heard += fmt::format("{}>{} ", controller.PreviousTabIndex(), index); });
    controller.OnTabActivated.Connect(listener.Get(), [&](int index) { heard += fmt::format("+{} ", index); });
    controller.OnTabInactivated.Connect(listener.Get(), [&](int index) { heard += fmt::format("-{} ", index); });

    // The first call gives "-1 ". The repeated call and the one for tab 3, which does not exist,
    // give nothing.
    controller.SetTabActive(1, false);
    controller.SetTabActive(1, false);
    controller.SetTabActive(3, false);
    // Here 0 is already selected, 1 is inactive and 3 is out of range, so the 2 alone is heard, as
    // "0>2 ".
    for (auto const index : {0, 1, 3, 2})
        controller.SetTabIndex(index);
    // Switching off the selected tab announces that first and then drops the selection: "-2 2>-1
    // ". With nothing selected, the tab that is activated next is selected at once: "+1 -1>1 ".
    controller.SetTabActive(2, false);
    controller.SetTabActive(1, true);
    controller.SetTabIndex(-7);
    EXPECT_EQ(heard, "-1 0>2 -2 2>-1 +1 -1>1 1>-1 ");
}

TEST_F(TabViewTest, ShowsTheContentOfTheSelectedTabAlone)
{
    // The controller was made with tab 0, but the index in the parameter wins.
    SetUpView(1, false);
    EXPECT_EQ(UnderlinedTab(), 1);
    view->Show();
    Tap(Item(1));
    Tap(Item(0));
    EXPECT_EQ(UnderlinedTab(), 0);
    EXPECT_EQ(Item(0).Child("line")->WorldRect(), (Rect{0, 1816, 540, 4}));

    controller->SetTabActive(0, false);
    EXPECT_FALSE(Item(0).IsActive());
    EXPECT_EQ(UnderlinedTab(), -1);
    controller->SetTabActive(0, true);
    view->Hide();
    // The tap on tab 1 leaves no note, as it is already selected. Switching tab 0 off hides a
    // without falling back to b, and switching it on again selects and shows it.
    EXPECT_EQ(notes, "+b-b+a-a+a-a");

    // The fixture still holds the controller, so the view has to disconnect its own listeners when
    // it is destroyed.
    view->Node().Destroy();
    EXPECT_FALSE(controller->OnTabIndexChanged.HasListeners() || controller->OnTabInactivated.HasListeners());
}

TEST_F(TabViewTest, ATabThatIsInactiveFromTheStartHasNoItem)
{
    controller->SetTabActive(1, false);
    SetUpView(0, true);
    EXPECT_FALSE(Item(1).IsActive());
    EXPECT_EQ(UnderlinedTab(), 0);
}

TEST_F(TabViewTest, ALoneTabIsNotUnderlinedUnlessAskedFor)
{
    SetUpView(0, false);
    // Tab 0 stays selected but is now the sole active one, so the line goes although the bar was
    // built while both tabs were active.
    controller->SetTabActive(1, false);
    EXPECT_EQ(UnderlinedTab(), -1);
}

}
