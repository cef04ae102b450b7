/*
 * Checks the motion of a scroll position on its own, without a list. MotionAt gives a motion
 * within a range of 5000, the tests fling, drag or wheel it, and RunOut steps it until it rests.
 */
#include "engine/lists/ScrollMotion.h"

#include <gtest/gtest.h>

namespace Trellis
{
namespace
{

ScrollMotion MotionAt(double position)
{
    ScrollMotion motion;
    // Rebase shifts the position by its first argument, so a new motion at 0 comes to lie at
    // position.
    motion.Rebase(position, {.Range = 5000, .ViewportSize = 1000});
    return motion;
}

// Gives the furthest that it got beyond an end.
double RunOut(ScrollMotion& motion, float frameSeconds = 1.0f / 60)
{
    double furthest = 0;
    // The limit of 5 seconds ends the loop for a motion that never rests, which the check below
    // then reports.
    for (float time = 0; time < 5 && motion.IsMoving(); time += frameSeconds)
    {
        motion.Step(frameSeconds);
        furthest = std::max(furthest, std::abs(motion.Overshoot()));
    }
    EXPECT_FALSE(motion.IsMoving());
    return furthest;
}

TEST(ScrollMotion, AFlingGoesEquallyFarAtEveryFrameRate)
{
    auto slow = MotionAt(0);
    auto fast = MotionAt(0);
    slow.SetSpeed(4000);
    fast.SetSpeed(4000);
    RunOut(slow, 1.0f / 20);
    RunOut(fast, 1.0f / 144);
    EXPECT_GT(slow.Position(), 1500);
    EXPECT_NEAR(slow.Position(), fast.Position(), 2);
}

TEST(ScrollMotion, AFlingBouncesAtEitherEndAndRestsExactlyOnIt)
{
    for (auto const [speed, end] : {std::pair{9000.0f, 5000.0}, {-9000.0f, 0.0}})
    {
        auto motion = MotionAt(2500);
        motion.SetSpeed(speed);
        auto const furthest = RunOut(motion);
        EXPECT_GT(furthest, 30);
        EXPECT_LT(furthest, 300);
        EXPECT_EQ(motion.Position(), end);
    }
}

TEST(ScrollMotion, APullPastTheEndMeetsResistanceAndComesBackUnderTheSameFinger)
{
    auto motion = MotionAt(100);
    motion.BeginDrag();
    // The finger goes 3000 in all, the position far less. Going back the same 3000 must restore
    // 100, so resistance depends on the whole pull, not on the steps.
    for (int step = 0; step < 30; ++step)
        motion.DragBy(-100);
    EXPECT_LT(motion.Position(), -300);
    EXPECT_GT(motion.Position(), -1000);
    motion.DragBy(3000);
    EXPECT_NEAR(motion.Position(), 100, 0.01);
}

TEST(ScrollMotion, ChangingContentKeepsAStretchButMakesNone)
{
    auto resting = MotionAt(4000);
    // 4000 lies outside the new range, and a resting motion goes straight to its end instead of
    // springing back.
    resting.Rebase(0, {.Range = 1000, .ViewportSize = 1000});
    EXPECT_EQ(resting.Position(), 1000);

    auto pulled = MotionAt(0);
    pulled.BeginDrag();
    pulled.DragBy(-300);
    auto const stretch = pulled.Overshoot();
    pulled.Rebase(0, {.Range = 0, .ViewportSize = 1000});
    EXPECT_EQ(pulled.Overshoot(), stretch);
}

TEST(ScrollMotion, TurnsOfTheWheelAddUpAndStopAtTheEnds)
{
    auto motion = MotionAt(100);
    motion.TurnWheel(200);
    motion.Step(0.02f);
    // Adds to the goal of the first turn, not to the place reached so far: 100 + 200 + 200 = 500.
    motion.TurnWheel(200);
    RunOut(motion);
    EXPECT_EQ(motion.Position(), 500);
    motion.TurnWheel(-900);
    EXPECT_EQ(RunOut(motion), 0);
    EXPECT_EQ(motion.Position(), 0);

    // The turn aims past the end at 5000. When the range grows on the way, the rest of it still
    // counts and carries on to 5144.
    motion.TurnWheel(5400);
    motion.Step(0.1f);
    motion.Rebase(0, {.Range = 5144, .ViewportSize = 1000});
    RunOut(motion);
    EXPECT_EQ(motion.Position(), 5144);
}

}
}
