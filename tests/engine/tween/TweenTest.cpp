/*
 * Runs tweens through frames of chosen length and compares the values they write, in order, with
 * an expected list. A tween from Move writes its first value when it is played and further ones as
 * frames pass, into the Writes of the fixture. Easing functions and curves are checked on their
 * own with plain numbers.
 */
#include "engine/tween/TweenGroup.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>

namespace Trellis
{

namespace
{

using testing::ElementsAre;
using enum EasingFunctionType;

void Step(std::initializer_list<float> frames)
{
    for (auto const seconds : frames)
        Frame::Step(seconds);
}

struct TweenTest : testing::Test
{
    Tween Move(float from, float to, float seconds)
    {
        return Tween::Value(from, to, seconds, [this](float value) { Writes.push_back(value); }, Linear);
    }

    Owned<Object> Owner = Make<Object>();
    std::vector<float> Writes;
};

}

TEST(EasingFunctions, FollowPennersEquations)
{
    // The numbers are the progress after 0.25 and 0.8 of the time. Below they are scaled to a
    // start of 3, a change of 2 and a duration of 2, so QuadIn gives 3 + 2 × 0.0625 = 3.125 at
    // 0.5.
    struct Case
    {
        EasingFunctionType Type;
        float AtQuarter;
        float AtFourFifths;
    };
    for (auto const [type, atQuarter, atFourFifths] : std::initializer_list<Case>{
             {Linear, 0.25000f, 0.80000f},
             {SineOut, 0.38268f, 0.95106f},
             {QuadIn, 0.06250f, 0.64000f},
             {CubicInOut, 0.06250f, 0.96800f},
             {QuartOut, 0.68359f, 0.99840f},
             {QuintIn, 0.00098f, 0.32768f},
             {ExpoOut, 0.82322f, 0.99609f},
             {CircOut, 0.66144f, 0.97980f},
             {BackOut, 0.81741f, 1.04645f},
             {BackInOut, -0.09968f, 1.09256f},
             {ElasticOut, 0.91161f, 1.00195f},
             {ElasticInOut, 0.01197f, 1.00391f},
             {BounceOut, 0.47266f, 0.94000f},
             {BounceInOut, 0.11719f, 0.88625f},
         })
    {
        SCOPED_TRACE(ToString(type));
        auto const ease = GetFunction(type);
        EXPECT_NEAR(ease(0.5f, 3, 2, 2), 3 + 2 * atQuarter, 1e-4);
        EXPECT_NEAR(ease(1.6f, 3, 2, 2), 3 + 2 * atFourFifths, 1e-4);
        EXPECT_EQ(ease(0, 3, 2, 2), 3);
        EXPECT_EQ(ease(2, 3, 2, 2), 5);
        EXPECT_EQ(ease(0, 3, 2, 0), 5);
    }
    EXPECT_THROW(GetFunction(static_cast<EasingFunctionType>(31)), std::invalid_argument);
}

TEST(AnimationCurve, PassesThroughItsKeysAndHoldsItsEnds)
{
    // Keys are time:value with an optional slope and may come unsorted. Between 2:4:0 and 4:0:0 a
    // time of 2.5 is a quarter of the way, which gives 4 × (1 − 3/16 + 2/64) = 3.375.
    auto const curve = AnimationCurve::Parse("2:4:0 0:1 4:0:0 1:3").value();
    for (auto const [time, value] : {std::pair(-1.f, 1.f), {0.5f, 2}, {1, 3}, {2, 4}, {2.5f, 3.375f}, {9, 0}})
        EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << time;

    EXPECT_FLOAT_EQ(Easing::Parse("QuadIn")->Progress(1, 2), 0.25f);
    EXPECT_FLOAT_EQ(Easing::Parse("0:1 1:0")->Progress(1, 4), 0.75f);
    for (auto const* const broken : {"", "Quad", "0", "0:1:2:3", "0:nan"})
        EXPECT_FALSE(Easing::Parse(broken)) << broken;
}

TEST_F(TweenTest, WritesAtOnceAndEndsAfterTheDuration)
{
    auto const task = Move(0, 8, 1).Play(Owner.Get());
    Step({0.25f, 0.75f});
    // Reaching the full second exactly writes 8 but does not end the task. It takes a further
    // frame, which is why 8 appears twice.
    EXPECT_FALSE(task.IsDone());
    Step({0.25f, 0.25f});

    EXPECT_EQ(task.Status(), TaskStatus::Succeeded);
    EXPECT_THAT(Writes, ElementsAre(0, 2, 8, 8));
}

TEST_F(TweenTest, ALoopedSequenceKeepsItsTimeAndRestsDuringAWait)
{
    // The third move starts together with the second, at 1, and ends at 3; the wait stretches a
    // round to 5 seconds. The frames end at 1.5, 3.5, 4.5 and 5.25 and write 4, 12 and 21, then 14
    // and 24, then nothing, then 1 from the next round.
    Trellis::Run(Move(0, 4, 1).Then(Move(10, 14, 1)).With(Move(20, 24, 2)).Wait(2).Loop().Play(Owner.Get()));
    Step({1.5f, 2, 1, 0.75f});

    EXPECT_THAT(Writes, ElementsAre(0, 4, 12, 21, 14, 24, 1));
}

TEST_F(TweenTest, StopsInPlaceWithItsTokenOwnerOrGroup)
{
    CancellationTokenSource const source;
    auto gone = Make<Object>();
    TweenGroup group(Owner.Get());
    std::array const tasks{Move(1, 9, 1).Play(Owner.Get(), source.Token()), Move(2, 9, 1).Play(gone.Get()), group.Play(Move(3, 9, 1))};
    EXPECT_TRUE(group.IsRunning());

    // A stopped move keeps its last value and does not jump to 9, and the group can play again
    // after Stop.
    source.Cancel();
    gone.Reset();
    group.Stop();
    EXPECT_FALSE(group.IsRunning());
    Trellis::Run(group.Play(Move(4, 5, 1)));
    Step({2});

    EXPECT_THAT(Writes, ElementsAre(1, 2, 3, 4, 5));
    EXPECT_FALSE(group.IsRunning());
    for (auto const& task : tasks)
        EXPECT_EQ(task.Status(), TaskStatus::Cancelled);
}

}
