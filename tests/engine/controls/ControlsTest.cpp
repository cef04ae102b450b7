/*
 * Shows small layouts on a canvas, works their controls by touch and compares what listeners
 * heard. Most tests collect the calls in one string, so that it proves their order and also that
 * nothing else was announced. The tests of looks read colours and visibility instead, which
 * attributes such as on.colour tie to the state of a control.
 */
#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Toggle.h"
#include "engine/controls/ToggleGroup.h"
#include "engine/drawing/Image.h"
#include "engine/layout/Instantiate.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Touch.h"

#include <gmock/gmock.h>

namespace Trellis
{

using namespace Testing;

// Three taps leave a single "new ". SetOnClick replaces the listener that OnClick added, and a tap
// on the inner button does not reach the outer one, not even while the inner is disabled.
TEST(Button, ClicksOnlyWhileItAndItsGroupsAreInteractable)
{
    auto const group = ShowOnCanvas(R"(<Button fill=""><Button name="inner" width="300" height="112"/></Button>)");
    auto const button = group->Child("inner")->Find<Button>();
    std::string clicks;
    group->Find<Button>()->OnClick(group.Get(), [&] { clicks += "outer "; });
    button->OnClick(group.Get(), [&] { clicks += "old "; });
    button->SetOnClick(group.Get(), [&] { clicks += "new "; });
    Tap(button->Node());

    button->SetInteractable(false);
    Tap(button->Node());
    button->SetInteractable(true);
    group->SetInteractable(false);
    Tap(button->Node());
    EXPECT_EQ(clicks, "new ");
}

TEST(Button, FadesWhilePressedAndReturnsToTheOpacityThatOthersSet)
{
    auto const button = ShowOnCanvas(R"(<Button width="300" height="112"/>)");
    PressAt(MiddleOf(*button));
    StepSeconds(0.1);
    EXPECT_FLOAT_EQ(button->Opacity(), 0.7f);
    // Set while the button is faded, this becomes the opacity to return to, in place of the one
    // from before the press.
    button->SetOpacity(0.5f);
    ReleasePointer();
    StepSeconds(0.2);
    EXPECT_FLOAT_EQ(button->Opacity(), 0.5f);

    // A button that opens another screen is hidden in the middle of its motion.
    PressAt(MiddleOf(*button));
    // Hiding has to undo the fade and the press at once, since no time is stepped here in which a
    // motion could run to its end.
    button->SetActive(false);
    ReleasePointer();
    button->SetActive(true);
    EXPECT_FLOAT_EQ(button->Opacity(), 0.5f);
    EXPECT_FALSE(button->Find<Button>()->IsPressed());
}

// Each state comes from the nearest control that has it. A button has no "on", so the picture
// within it follows the toggle for that; but it can be disabled itself, so it does not show 2 when
// only the toggle is. The mark has four looks, and 3 stands for on and disabled together.
TEST(ControlState, LooksFollowTheStatesOfTheNearestControl)
{
    auto const original = ShowOnCanvas(R"(
        <Toggle width="600" height="200">
          <Image name="mark" colour="#000" on.colour="#100" disabled.colour="#200" on.disabled.colour="#300"/>
          <Image name="tick" active="false" on.active="true"/>
          <Button name="inner" left="0" width="100" height="100"><Image colour="#000" on.colour="#100" disabled.colour="#200"/></Button>
        </Toggle>)");

    // The copy is made before the loop starts, so it begins with the toggle off and has to bring
    // its looks along.
    for (auto const& root : {original, Duplicate(*original)})
    {
        auto const toggle = root->Find<Toggle>();
        auto const looks = [&]
        {
            // The first hex digit of the red part tells the colours apart: "#100" gives 1.
            auto const shade = [&](auto name) { return root->Child(name)->template FindDown<Image>()->Colour().ToHexRgb()[0]; };
            return fmt::format("{} {} {}", shade("mark"), root->Child("tick")->IsActive(), shade("inner"));
        };
        toggle->SetOn(true);
        EXPECT_EQ(looks(), "1 true 1");
        toggle->SetInteractable(false);
        EXPECT_EQ(looks(), "3 true 1");
        toggle->SetOn(false);
        EXPECT_EQ(looks(), "2 false 0");
        toggle->SetInteractable(true);
        EXPECT_EQ(looks(), "0 false 0");
    }
}

// A look needs a plain value to return to, a valid value and a known state; each case lacks one of
// these.
TEST(ControlState, AFaultyLookIsALoadError)
{
    std::pair<std::string, std::string> const cases[] = {{R"(<Image on.colour="accent"/>)", "no plain colour"},
        {R"(<Image colour="white" on.colour="nonsense"/>)", "nonsense"}, {R"(<Image colour="white" hot.colour="accent"/>)", "hot"}};
    for (auto const& [xml, word] : cases)
        EXPECT_THAT([&xml = xml] { ShowOnCanvas(xml); }, testing::ThrowsMessage<LayoutError>(testing::HasSubstr(word))) << xml;
}

// The one that goes off is announced before the one that goes on. A second tap on b changes
// nothing, as the group does not allow all to be off.
TEST(Toggle, AGroupKeepsAtMostOneOn)
{
    auto const group = ShowOnCanvas(R"(
        <Row with="ToggleGroup" fill="">
          <Toggle name="a" isOn="true" width="200" height="100"/>
          <Toggle name="b" width="200" height="100"/>
        </Row>)");
    auto const toggles = group->FindAllDown<Toggle>();
    std::string heard;
    for (auto const& toggle : toggles)
        toggle->ValueChanged.Connect(group.Get(), [&heard, toggle](bool isOn) { heard += toggle->Node().Name() + (isOn ? "+" : "-"); });

    Tap(toggles[1]->Node());
    Tap(toggles[1]->Node());
    EXPECT_EQ(heard, "a-b+");

    // This turns b off as well, and silently: the only later entry is "a-", from the tap that
    // SetAllowSwitchOff permits.
    toggles[0]->SetOnWithoutNotify(true);
    EXPECT_FALSE(toggles[1]->IsOn());
    group->Find<ToggleGroup>()->SetAllowSwitchOff(true);
    Tap(toggles[0]->Node());
    EXPECT_EQ(heard, "a-b+a-");
}

// The press at 340 gives 3, and 350 rounds to 3 again and is not announced. 560 gives 5, and 2000
// lies beyond the end and gives 10. The moves are far below the slider, yet it follows until the
// release. SetValue(12) is held to 10 and so is no change; the silent 7 is cut to 4 by the new
// range, which is announced.
TEST(Slider, FollowsThePointerAndAnnouncesOnlyChanges)
{
    auto const root
        = ShowOnCanvas(R"(<Include layout="Controls/Slider" left="24" top="0" width="1032" maxValue="10" wholeNumbers="true"/>)");
    auto const slider = root->Find<Slider>();
    std::string heard;
    slider->ValueChanged.Connect(root.Get(), [&](float value) { heard += fmt::format("{} ", value); });
    slider->Released.Connect(root.Get(), [&] { heard += "released "; });

    PressAt(At(340, 50));
    for (auto const left : {350.0f, 560.0f, 2000.0f})
        MoveTo(At(left, 500));
    ReleasePointer();
    slider->SetValue(12);
    slider->SetValueWithoutNotify(7);
    slider->SetRange(0, 4);
    slider->SetInteractable(false);
    TapAt(At(340, 50));
    EXPECT_EQ(heard, "3 5 10 released 4 ");
}

}
