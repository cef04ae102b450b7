/*
 * Plays finger input against two drag helpers: one lets a node follow the pointer, the other
 * reports swipes. Each test lays out a small canvas and attaches the helper to a live node. It
 * then sends press, move and release in that order and checks positions, opacity or recorded
 * callbacks.
 */
#include "engine/controls/Button.h"
#include "screens/common/drag/UIEvent_DragDrop_Move.h"
#include "screens/common/drag/UIEvent_Drag_Next.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Touch.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

namespace
{

using namespace Trellis::Testing;

TEST(Drag, AButtonFollowsTheFingerInsideTheSafeAreaWithoutBeingClicked)
{
    auto const button = ShowOnCanvas(R"(<SafeArea fill=""><Node left="300" top="500" width="400" height="400">
        <Button width="200" height="100"/></Node></SafeArea>)")
                            ->FindDown<Button>();
    auto& node = button->Node();
    int clicks = 0;
    button->OnClick(button.Get(), [&] { ++clicks; });
    UIEvent_DragDrop_Move::AddEvent_DragDropMove(node);
    // The margin of this later call is the one in force. Its 140 is shared by both sides, so with
    // half the button's width the centre stays between 70 + 100 = 170 and 1080 - 170 = 910.
    UIEvent_DragDrop_Move::AddEvent_DragDropMove(node, {140, 0});

    PressAt(At(500, 700));
    StepSeconds(0.2);
    MoveTo(At(560, 800));
    EXPECT_EQ(MiddleOf(node), At(560, 800));
    StepSeconds(0.3);
    EXPECT_LE(node.Opacity(), 0.3f);
    MoveTo(At(1079, 1));
    EXPECT_EQ(MiddleOf(node), At(910, 50));
    ReleasePointer();

    PressAt(MiddleOf(node));
    MoveTo(At(1, 1919));
    EXPECT_EQ(MiddleOf(node), At(170, 1870));
    ReleasePointer();
    StepSeconds(0.3);
    EXPECT_EQ(node.Opacity(), 1);
    EXPECT_EQ(clicks, 0);
}

TEST(Drag, ASwipeTellsItsDirectionAndATapClicks)
{
    auto const area = ShowOnCanvas(R"(<Node fill=""><Button left="0" top="0" width="100" height="100"/></Node>)");
    std::vector<std::string> heard;
    area->FindDown<Button>()->OnClick(area.Get(), [&] { heard.emplace_back("click"); });
    UIEvent_Drag_Next::AddEvent_DragNext(area, {area.Get(), [&](bool isRight) { heard.emplace_back(isRight ? "right" : "other"); }});

    for (auto const end : {At(519, 500), At(525, 500), At(475, 500), At(500, 525)})
    {
        PressAt(At(500, 500));
        // The detour shows that the swipe is judged by where it ends. An end 19 away stays silent,
        // while 25 to the right, left or down is reported.
        MoveTo(At(700, 700));
        MoveTo(end);
        ReleasePointer();
    }
    TapAt(At(500, 500));
    TapAt(At(50, 50));
    EXPECT_THAT(heard, testing::ElementsAre("right", "other", "other", "click", "click"));
}

}

}
