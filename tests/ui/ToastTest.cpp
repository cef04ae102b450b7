/*
 * Plays the large and the mini toast frame by frame and checks where they stand and when they go.
 * Both can end by themselves or by a tap, and both are shown again on the same nodes, so each
 * second showing also proves that the first left them usable.
 */
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"
#include "tests/engine/support/Touch.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/Toast_Mini.h"

namespace Corvelle::UI::Testing
{

namespace
{

using ToastTest = UIFixture;

TEST_F(ToastTest, TheNewestToastSlidesInBelowTheStatusBarStaysAndGoes)
{
    Platform::Get().SetSystemBars(90, 0);
    m_service->ShowToast("first", 9);
    // Replaces the first toast at once, its nine seconds included: the box must be gone after this
    // one's single second.
    m_service->ShowToast("second", 1);
    auto const text = m_service->Root().FindDown<Text>();
    auto& box = *text->Node().Parent();
    StepFrames();
    // The box starts with its lower edge at the canvas height of 1920, just out of sight above it.
    EXPECT_GE(box.WorldRect().Y, 1919.9f);

    StepSeconds(1.2);
    EXPECT_EQ(text->GetText(), "second");
    // The 90 of the status bar and a gap of 24 come off the height, so the top edge rests at 1806.
    EXPECT_NEAR(box.WorldRect().Top(), 1920 - 90 - 24, 0.01);
    StepSeconds(0.6);
    EXPECT_FALSE(box.IsActiveInHierarchy());

    m_service->ShowToast("third");
    StepSeconds(0.5);
    Tap(box);
    EXPECT_FALSE(box.IsActiveInHierarchy());
}

TEST_F(ToastTest, TheMiniToastStaysWholeSecondsOrEndsWithItsButton)
{
    auto const bar = ShowOnCanvas(R"(<Include layout="Popup/Toast_Mini"/>)")->FindDown<Toast_Mini>();
    // The 1.9 seconds are cut to one whole second. The toast is still in place after 1.1 seconds,
    // yet finished by 1.6, before 1.9 could have passed.
    auto const timed = bar->Show(true, "message", "go", 1.9f);
    StepSeconds(1.1);
    EXPECT_EQ(bar->Node().WorldRect(), (Rect{64, 32, 952, 112}));
    StepSeconds(0.5);
    EXPECT_EQ(timed.Status(), TaskStatus::Succeeded);

    auto clicks = 0;
    // The nine seconds are far from over when the button is tapped. The tap runs the action once,
    // hides the bar and completes the task as succeeded, just as running out of time does.
    auto const clicked = bar->Show(false, "message", "go", 9, {m_service.Get(), [&] { ++clicks; }});
    StepFrames(4);
    Tap(*bar->Node().Child("toastButton"));
    StepFrames();
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(bar->Node().IsActive());
    EXPECT_EQ(clicked.Status(), TaskStatus::Succeeded);
}

}

}
