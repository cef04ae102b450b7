/*
 * Holds a RepeatButton for measured times and counts its clicks. A short press clicks once on
 * release, while a long one clicks during the hold and not again on release. The fixture stops
 * scaled time, so the button has to measure the hold by unscaled time.
 */
#include "ui/controls/RepeatButton.h"

#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Touch.h"

#include <gtest/gtest.h>

namespace Corvelle::UI
{

using namespace Trellis::Testing;

namespace
{

class RepeatButtonTest : public testing::Test
{
protected:
    RepeatButtonTest()
    {
        Time::SetScale(0);
        button->OnClick(button.Get(), [this] { ++clicks; });
    }

    Ref<RepeatButton> button = ShowOnCanvas(R"(<RepeatButton fill=""/>)")->Find<RepeatButton>();
    int clicks = 0;
};

}

TEST_F(RepeatButtonTest, ATapClicksOnReleaseAndAHoldBeforeIt)
{
    // The first click of a hold falls between 0.9 and 1.1 seconds, the second by 1.5. The short
    // press at the end shows that an earlier hold does not swallow its click on release.
    std::tuple<double, int, int> const cases[] = {{0.9, 0, 1}, {1.1, 1, 1}, {1.5, 2, 2}, {0.1, 0, 1}};
    for (auto const& [seconds, whileHeld, inAll] : cases)
    {
        clicks = 0;
        PressAt(At(100, 100));
        StepSeconds(seconds);
        EXPECT_EQ(clicks, whileHeld) << seconds;
        ReleasePointer();
        StepSeconds(2);
        EXPECT_EQ(clicks, inAll) << seconds;
    }
}

TEST_F(RepeatButtonTest, ALongFrameIsMadeUpOneClickAFrameAndDisablingStopsIt)
{
    PressAt(At(100, 100));
    // After 1.7 seconds in two long frames three clicks are due, but a frame makes only one. The
    // third follows in a frame of no length, and the next such frame has nothing left to make up.
    for (auto const& [seconds, expected] : {std::pair{1.0f, 1}, {0.7f, 2}, {0.0f, 3}, {0.0f, 3}})
    {
        Frame::Step(seconds);
        EXPECT_EQ(clicks, expected);
    }

    // The pointer is still down, yet switching off ends the hold, so enabling again must not
    // resume the clicks.
    button->SetEnabled(false);
    button->SetEnabled(true);
    StepSeconds(2);
    EXPECT_EQ(clicks, 3);
}

}
