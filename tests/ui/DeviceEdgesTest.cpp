/*
 * Sets the edges and the on-screen keyboard of a simulated device and checks where the interface
 * ends up. The safe area and the system bars shrink the scene, while the keyboard moves a form
 * only as far as the edited field needs.
 */
#include "engine/input/Input.h"
#include "engine/layout/Canvas.h"
#include "engine/platform/Platform.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/SoftKeyboardArea.h"
#include "ui/SoftKeyboardOffset.h"

namespace Corvelle::UI::Testing
{

namespace
{

using DeviceEdgesTest = UIFixture;

TEST_F(DeviceEdgesTest, ScenesKeepClearOfCutOutsAndBars)
{
    auto const& panel = m_service->SceneRoot();
    // The larger inset counts on each side and they are not added up: 120 over 60 at the top, 240
    // over 30 at the bottom. Of 1920 that leaves 1560.
    Platform::Get().SetSafeAreaInsets({.Top = 120, .Bottom = 30});
    Platform::Get().SetSystemBars(60, 240);
    EXPECT_EQ(panel.WorldRect(), (Rect{0, 240, 1080, 1560}));
}

TEST_F(DeviceEdgesTest, TheEditedFieldStaysAboveTheKeyboardAtAnyScale)
{
    DefineLayout("Form", R"(<Node fill=""><InputField name="field" with="SoftKeyboardOffset" value="40" fill="x" bottom="300" height="112">
        <Text field="m_textComponent" style="body" fill=""/></InputField></Node>)");
    // Half the layout size of 1080 by 1920, so pixels and layout units differ by a factor of two.
    Platform::Get().SetScreenSize({540, 960});
    auto const form = Instantiate("Form", &m_service->SceneRoot());
    SoftKeyboardOffset::ApplyHandler(form.Get());

    auto const area = form->FindUp<SoftKeyboardArea>();
    EXPECT_FALSE(area->IsEnabled());
    std::string events;
    auto height = 0;
    area->OnKeyboardRaised.Connect(form.Get(), [&] { events += "up "; });
    area->OnKeyboardLowered.Connect(form.Get(), [&] { events += "down "; });
    area->OnKeyboardHeightChanged.Connect(form.Get(), [&](auto change) { height = change.CurrentHeight; });

    Input::Select(form->Child("field").Get());
    Platform::Get().SetSoftKeyboardHeight(0.25f);
    StepSeconds(0.5);
    // The event counts in pixels: a quarter of 960.
    EXPECT_EQ(height, 240);
    // The position counts in layout units: the keyboard reaches 480, the field wants 40 above it
    // and already stands at 300, so the form rises by 220.
    EXPECT_EQ(form->AnchoredPosition().Y, 480 + 40 - 300);

    Platform::Get().SetSoftKeyboardHeight(0);
    StepSeconds(0.5);
    EXPECT_EQ(form->AnchoredPosition().Y, 0);
    EXPECT_EQ(events, "up down ");

    Platform::Get().SetSoftKeyboardHeight(0.25f);
    StepSeconds(0.5);
    // Switching the area off with the keyboard up has to report the lowering at once, without
    // another frame.
    area->SetEnabled(false);
    EXPECT_EQ(height, 0);
    EXPECT_EQ(events, "up down up down ");
}

}

}
