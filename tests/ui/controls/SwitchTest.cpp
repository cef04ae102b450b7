/*
 * Drives a switch on a stepped clock and reads the outcome from its parts: the handle's anchor
 * runs from 0 for off to 1 for on, while the background carries the colour and the dimming.
 */
#include "ui/controls/Switch.h"

#include "engine/drawing/Graphic.h"
#include "engine/layout/Instantiate.h"
#include "engine/layout/StyleSheet.h"
#include "tests/engine/support/Frames.h"

#include <gtest/gtest.h>

namespace Corvelle::UI
{

using namespace Trellis::Testing;

namespace
{

class SwitchTest : public testing::Test
{
protected:
    Ref<Switch> control = Instantiate<Switch>("Controls/Switch");
    Ref<SceneObject> handle = control->Node().Child("Track/handleGraphic");
    Ref<Graphic> background = control->Node().Child("backgroundGraphic")->Find<Graphic>();
};

}

TEST_F(SwitchTest, ANewChangeGoesOnFromWhereTheLastOneStands)
{
    control->SetOn(true);
    StepFrames(2);
    auto const midway = handle->AnchorMin().X;
    EXPECT_TRUE(midway > 0 && midway < 1) << midway;

    // The way back starts from the handle's present place, so right after the call it is neither
    // beyond midway nor already at 0.
    control->SetOn(false);
    EXPECT_LE(handle->AnchorMin().X, midway);
    EXPECT_GT(handle->AnchorMin().X, 0);
    // Setting without animation must also end the move towards 0 that is still under way, or the
    // handle would drift off 1.
    control->SetOn(true, false);
    StepSeconds(0.5);
    EXPECT_EQ(handle->AnchorMin().X, 1);
    EXPECT_EQ(background->Colour(), StyleSheet::Colour("accent"));
}

TEST_F(SwitchTest, DimmingAndSwitchingLeaveEachOtherAlone)
{
    control->SetInteractable(false);
    control->SetOn(true);
    StepSeconds(0.5);
    EXPECT_FLOAT_EQ(background->Tint().A, 0.4f);
    EXPECT_EQ(background->Colour(), StyleSheet::Colour("accent"));

    control->SetInteractable(true);
    auto* const raw = control.Get();
    control->Node().Destroy();
    // A destroyed switch ignores the change and still reads as on.
    raw->SetOn(false);
    EXPECT_TRUE(raw->IsOn());
    StepSeconds(0.5);
}

}
