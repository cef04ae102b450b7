/*
 * Checks tweens that write a value to a callback or a scene object frame by frame. A tween first
 * compares the current value with the end and finishes at once if they match; otherwise it runs
 * from the given start. Cancellation, a throwing callback and a lost target all end the task as a
 * success, so awaiting code carries on. The tests step the frames themselves and read the value
 * partway.
 */
#include "core/Tweener.h"

#include "engine/drawing/Image.h"
#include "engine/objects/SceneObject.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Corvelle
{

namespace
{

using enum EasingFunctionType;
using testing::ElementsAre;

struct TweenerTest : testing::Test
{
    Ref<SceneObject> Node = SceneObject::Create("Node");
    std::vector<float> Writes;
    // Its initialiser reads Node, so Node has to be declared above it.
    Callback<float> Record{Node.Get(), [this](float value) { Writes.push_back(value); }};
};

}

TEST_F(TweenerTest, RunsFromItsStartUnlessTheValueIsAtTheEndAndNeverOvershoots)
{
    EXPECT_TRUE(Tweener::EaseFloatAsync(Linear, 8, 1, 2, 8, Record).IsDone());
    // Without a duration the start of 2 is never written. The two calls together write 8 twice and
    // nothing else.
    Testing::Await(Tweener::EaseFloatAsync(Linear, 5, 0, 2, 8, Record));
    EXPECT_THAT(std::exchange(Writes, {}), ElementsAre(8, 8));

    Testing::Await(Tweener::EaseFloatAsync(BackOut, 5, 1, 2, 8, Record));
    EXPECT_EQ(Writes.front(), 2);
    // BackOut by its nature swings past its end, so a highest write of 8 shows that the value is
    // held there.
    EXPECT_EQ(std::ranges::max(Writes), 8);
    EXPECT_THROW(Trellis::Run(Tweener::EaseFloatAsync(static_cast<EasingFunctionType>(31), 0, 1, 0, 1, Record)), std::invalid_argument);
}

TEST_F(TweenerTest, SucceedsAfterACancellationAFailureOrTheLossOfItsTarget)
{
    Testing::LogCapture const log;
    CancellationTokenSource const source;
    auto moving = Tweener::EaseAnchoredPositionAsync(Node, Linear, 1, {0, 0}, {8, 4}, source.Token());
    Frame::Step(0.5f);
    source.Cancel();
    Testing::Await(std::move(moving));
    // Half of the second had passed, and cancelling leaves the node there instead of jumping to
    // the end.
    EXPECT_EQ(Node->AnchoredPosition(), (Vec2{4, 2}));

    Testing::Await(Tweener::EaseFloatAsync(Linear, 0, 1, 0, 1, {Node.Get(), [](float) { throw std::runtime_error("broken"); }}));
    auto scaling = Tweener::EaseScaleAsync(Node, Linear, 1, {0, 0}, {1, 1});
    Node->Destroy();
    Testing::Await(std::move(scaling));
    Testing::Await(Tweener::EaseAlphaAsync(Node, Linear, 1, true));
    Testing::Await(Tweener::EasePositionAsync(Node, Linear, 1, {}, {}));

    // The cancelled tween logs nothing, as the first line comes from the throwing callback. The
    // three tweens on the destroyed node share a single line.
    EXPECT_THAT(log.Lines(), ElementsAre("broken", testing::HasSubstr("missing")));
}

TEST_F(TweenerTest, APropertyIsReadToDecideAndThenWritten)
{
    auto const turnTo = [&](float end)
    { return Tweener::EasePropertyAsync(Node, &SceneObject::Rotation, &SceneObject::SetRotation, Linear, 1, 10, end); };
    // The node's rotation is already 0, so there is nothing to do and the start of 10 is not used.
    EXPECT_TRUE(turnTo(0).IsDone());
    Trellis::Run(turnTo(30));
    Frame::Step(0.5f);
    // Halfway from 10 to 30.
    EXPECT_EQ(Node->Rotation(), 20);
}

TEST_F(TweenerTest, AFadeDrivesTheAlphaAlone)
{
    auto const image = Node->Add<Image>();
    Trellis::Run(Tweener::EaseAlphaAsync(image, AnimationCurve::Linear(0, 0, 1, 1), 1, false));
    // The colour changes while the fade runs. The next step must write only the alpha, 1 - 0.25 =
    // 0.75, and keep the red.
    image->SetColour({1, 0, 0, 1});
    Frame::Step(0.25f);
    EXPECT_EQ(image->Colour(), (Color{1, 0, 0, 0.75f}));
}

TEST_F(TweenerTest, ATintLeavesTheOwnColourAlone)
{
    auto const image = Node->Add<Image>();
    Trellis::Run(Tweener::EaseTintAsync(image, Linear, 1, Color::White(), Color::Black()));
    Frame::Step(0.5f);
    // Halfway from white to black; both have an alpha of 1, so that stays.
    EXPECT_EQ(image->Tint(), (Color{0.5f, 0.5f, 0.5f, 1}));
    EXPECT_EQ(image->Colour(), Color::White());
}

}
