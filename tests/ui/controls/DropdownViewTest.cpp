/*
 * Opens, closes and destroys a dropdown and watches what it adds to its canvas. While open it
 * places a blocker beside itself under the same parent, so the tests count that parent's children
 * to see whether it is there. The other tests follow a value from the parameter to the label and
 * to the rows of the list.
 */
#include "ui/controls/DropdownView.h"

#include "engine/layout/Canvas.h"
#include "engine/text/Text.h"
#include "tests/engine/support/Touch.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/controls/DropdownListView.h"

namespace Corvelle::UI
{

using namespace Testing;

namespace
{

using DropdownViewTest = UIFixture;

// A single option makes 0 the only value within range; any other stands for a choice that does not
// exist.
DropdownViewParameter OneOption(int initialValue)
{
    return {.OptionsBuilder = [](UIService&) { return std::vector<std::string>{"only"}; }, .InitialValue = initialValue};
}

}

TEST_F(DropdownViewTest, HasOneBlockerWhileOpenAndLeavesNoneBehind)
{
    auto const dropdown = ShowOnCanvas(R"(<Include layout="Controls/Dropdown"/>)")->Find<DropdownView>();
    auto const& canvas = *dropdown->Node().Parent();
    dropdown->OnSetup(OneOption(0));

    // The second call must not add another blocker: the two children are the dropdown and one
    // blocker.
    dropdown->ShowDropdownList();
    dropdown->ShowDropdownList();
    EXPECT_EQ(canvas.Children().size(), 2u);
    // Hiding the dropdown has to take the blocker along, as it is a sibling and would otherwise
    // stay on the canvas.
    dropdown->Node().SetActive(false);
    EXPECT_EQ(canvas.Children().size(), 1u);

    dropdown->Node().SetActive(true);
    dropdown->ShowDropdownList();
    // Destroyed while open, the dropdown must still remove its blocker, which is not among its own
    // children.
    dropdown->Node().Destroy();
    EXPECT_TRUE(canvas.Children().empty());
}

TEST_F(DropdownViewTest, ShowsAValueOutsideItsOptionsAsNoTextAndFitsItsList)
{
    auto const dropdown = ShowOnCanvas(R"(<Include layout="Controls/Dropdown"/>)")->Find<DropdownView>();
    auto const label = dropdown->Node().FindDown<Text>();
    // Set before OnSetup, because SetFontSizeFromText makes the rows take over the label's size,
    // checked below as 22.
    label->SetFontSize(22);
    auto parameter = OneOption(1);
    parameter.SetFontSizeFromText = true;
    dropdown->OnSetup(parameter);
    EXPECT_EQ(label->GetText(), "");

    Tap(dropdown->Node());
    auto const& list = dropdown->Node().FindDown<DropdownListView>()->Node();
    auto const& row = list.FindDown<DropdownListItemContentView>()->Node();
    EXPECT_EQ(list.Size().Y, 96);
    EXPECT_EQ(row.FindDown<Text>()->FontSize(), 22);
    // The only row is also the last, and has no line under it.
    EXPECT_FALSE(row.Child("line")->IsActive());
    Tap(row);
    EXPECT_EQ(label->GetText(), "only");
}

TEST_F(DropdownViewTest, DoesNotOpenOutsideACanvas)
{
    // Loaded without a parent, the dropdown has no canvas to put a blocker on, so the request must
    // leave the list closed.
    auto const dropdown = UIService::Load<DropdownView>(nullptr);
    dropdown->OnSetup(OneOption(0));
    dropdown->ShowDropdownList();
    EXPECT_FALSE(dropdown->Node().FindDown<DropdownListView>()->Node().IsActive());
}

}
