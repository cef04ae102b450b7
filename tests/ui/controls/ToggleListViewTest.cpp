/*
 * Checks how a dropdown list asks for the state of its rows, reports clicks and decides whether a
 * row's change is animated. The rows append each state they are given to a string, which the test
 * clears before a change and compares after it. A list 150 high with rows of 100 keeps two of the
 * five items in view.
 */
#include "engine/layout/ComponentRegistry.h"
#include "tests/engine/support/Touch.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/controls/DropdownListView.h"

namespace Corvelle::UI
{

using namespace Testing;

namespace
{

// Stands at file level because the rows are created from a layout by their registered name, which
// leaves no constructor argument to hand a string in.
std::string painted;

class NotingToggleRow : public DropdownListItemView
{
    void SetSelected(bool isOn, bool animate) override { painted += fmt::format("{}{}{} ", isOn ? "+" : "-", Item(), animate ? "~" : ""); }
};

TRELLIS_COMPONENT(NotingToggleRow);

using ToggleListViewTest = UIFixture;

}

TEST_F(ToggleListViewTest, AsksForStatesReportsClicksAndAnimatesRowsThatKeepTheirKey)
{
    DefineLayout("Row", R"(<NotingToggleRow with="Button" field="m_button m_contentContainer" height="100"/>)");
    auto const root = ShowOnCanvas(R"(
        <DropdownListView fill="x" top="0" height="150">
          <DropdownListAdapter field="m_adapter" fill="" row="Row" rowSize="100"/>
        </DropdownListView>)");
    auto const view = root->Find<DropdownListView>();

    std::string selected = "a";
    std::string clicks;
    DropdownListViewParameter parameter;
    parameter.KeyProvider = [](std::string const& item) { return item; };
    parameter.ToggleStateProvider = [&](List<std::string> const& items, int index) { return items[index] == selected; };
    parameter.OnClick = {view.Get(), [&](auto const& items, int index, bool isOn) { clicks += fmt::format("{}:{} ", items[index], isOn); }};
    view->OnSetup(parameter);
    auto const paint = [&](auto const& change)
    {
        painted.clear();
        change();
        StepFrames();
        return painted;
    };

    EXPECT_EQ(paint([&] { view->Adapter().SetItems({"a", "b", "c", "d", "e"}); }), "+a -b ");
    StepSeconds(0.3);
    TapAt(At(500, 50));
    TapAt(At(500, 130));
    // The flag is the row's state as the provider gives it, not the one wanted after the click: a
    // is selected and reports true, b reports false.
    EXPECT_EQ(clicks, "a:true b:false ");

    selected = "b";
    // Row 0 now has another key, x, and is painted without animation. Row 1 is still b, so its
    // change of state is animated.
    EXPECT_EQ(paint([&] { view->Adapter().SetItems({"x", "b", "c", "d", "e"}); }), "-x +b~ ");
    view->Adapter().ScrollTo(4);
    // Rows that come back into view are painted afresh without animation, in whichever order they
    // are bound.
    EXPECT_THAT(paint([&] { view->Adapter().ScrollTo(0); }), testing::AnyOf("-x +b ", "+b -x "));
}

}
