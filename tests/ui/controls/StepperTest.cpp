/*
 * Moves an IntStepper by value, by step and by its buttons, and compares the values it reports.
 * The fixture sets the bounds 1 to 100 before it starts listening, so heard holds only what a test
 * causes. Bounds, step and buttons are changed in between to see which of these changes are
 * reported.
 */
#include "engine/layout/Instantiate.h"
#include "ui/controls/IntStepper.h"

#include <gmock/gmock.h>

#include <climits>

namespace Corvelle::UI
{

namespace
{

class StepperTest : public testing::Test
{
protected:
    StepperTest()
    {
        stepper->SetMinValue(1);
        stepper->SetMaxValue(100);
        stepper->OnValueChanged.Connect(stepper.Get(), [this](int value) { heard.push_back(value); });
    }

    Ref<IntStepper> stepper = Instantiate<IntStepper>("Controls/Stepper");
    std::vector<int> heard;
};

}

TEST_F(StepperTest, StepsWithinItsBounds)
{
    stepper->SetValue(98);
    // Setting the same value again is not reported.
    stepper->SetValue(98);
    stepper->SetStep(5);
    // 98 + 5 would pass the maximum, so the value stops at 100 and the button can no longer be
    // used.
    stepper->IncrementButton()->Click();
    EXPECT_FALSE(stepper->IncrementButton()->IsInteractable());
    // Unlike a repeated SetValue, a step at the bound reports 100 once more.
    stepper->Increment();
    // A negative step counts as 1, which takes 100 to 99.
    stepper->SetStep(-3);
    stepper->DecrementButton()->Click();

    stepper->SetMaxValue(INT_MAX);
    stepper->SetStep(INT_MAX);
    // 99 + INT_MAX does not fit into an int; the sum must end at the maximum and not wrap round.
    stepper->Increment();
    EXPECT_THAT(heard, testing::ElementsAre(98, 100, 100, 99, INT_MAX));
}

TEST_F(StepperTest, NewBoundsChangeTheButtonsButNotTheValue)
{
    stepper->SetValue(3);
    // The value stays at 3, below the new minimum, and nothing is reported. Only the button that
    // would lead further down is switched off.
    stepper->SetMinValue(5);
    EXPECT_EQ(stepper->Value(), 3);
    EXPECT_FALSE(stepper->DecrementButton()->IsInteractable());
    EXPECT_THAT(heard, testing::ElementsAre(3));
}

TEST_F(StepperTest, ListensOnceToItsPresentButtonsWhileEnabled)
{
    stepper->SetValue(10);
    auto const former = stepper->IncrementButton();
    // The replaced button must no longer count. Disabling and enabling must not connect the new
    // one twice either, or its last click would report more than the single 11.
    stepper->SetIncrementButton(SceneObject::Create("other")->Add<Button>());
    former->Click();
    stepper->SetEnabled(false);
    stepper->IncrementButton()->Click();
    stepper->SetEnabled(true);
    stepper->IncrementButton()->Click();
    EXPECT_THAT(heard, testing::ElementsAre(10, 11));
}

}
