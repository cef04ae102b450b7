/*
 * Measures where tooltips stand around three targets on a canvas of 1080 by 1920, and how long
 * they last. Heights count upwards, so the middle target reaches from 910 to 1010.
 */
#include "ui/controls/Tooltip.h"

#include "engine/text/Text.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Touch.h"
#include "ui/UIScene.h"

#include <gtest/gtest.h>

namespace Corvelle::UI
{

using namespace Trellis::Testing;

namespace
{

class TooltipTest : public testing::Test
{
protected:
    Rect BubbleFor(char const* target, TooltipAnchor anchor, Vec2 offset = {}) const
    {
        Tooltip::Show(*screen->Child(target), "새 회차가 올라오면 알려 드릴게요", anchor, offset);
        StepFrames();
        // Bubbles from earlier calls may still be standing. The newest comes last in the tree, so
        // the last text belongs to it.
        return screen->FindAllDown<Text>().back()->Node().Parent()->WorldRect();
    }

    Ref<SceneObject> screen = ShowOnCanvas(R"(
        <Column fill="">
          <Node name="middle" floating="true" width="100" height="100"/>
          <Node name="left" floating="true" left="64" width="100" height="100"/>
          <Node name="right" floating="true" right="64" width="100" height="100"/>
        </Column>)");
};

}

TEST_F(TooltipTest, StandsBesideItsTargetAndInsideTheMargins)
{
    // Tooltips are not shown without a scene, so this has to come before the first BubbleFor.
    screen->Add<UIScene>();
    constexpr float arrow = 14;
    EXPECT_NEAR(BubbleFor("middle", TooltipAnchor::Top).Y, 1010 + arrow, 1);
    // The target's lower edge at 910, moved by the offset of -10, gives the 900 from which the
    // arrow is taken.
    EXPECT_NEAR(BubbleFor("middle", TooltipAnchor::Bottom, {0, -10}).Top(), 900 - arrow, 1);
    EXPECT_NEAR(BubbleFor("middle", TooltipAnchor::Bottom).Center().X, 540, 1);
    EXPECT_NEAR(BubbleFor("left", TooltipAnchor::Right).X, 164 + arrow, 1);
    EXPECT_NEAR(BubbleFor("right", TooltipAnchor::Left).Right(), 916 - arrow, 1);
    // Centred on its target at 114, the bubble would cross the left margin, so it is pushed in to
    // start at 64. On the right it ends at 1080 - 64 = 1016.
    EXPECT_NEAR(BubbleFor("left", TooltipAnchor::Bottom).X, 64, 1);
    EXPECT_NEAR(BubbleFor("right", TooltipAnchor::Bottom).Right(), 1016, 1);
}

TEST_F(TooltipTest, EachLastsItsOwnTimeAndNoneShowsOutsideAScene)
{
    auto const& target = *screen->Child("middle");
    Tooltip::Show(target, "nowhere", TooltipAnchor::Top);
    screen->Add<UIScene>();
    Tooltip::Show(target, "short", TooltipAnchor::Top);
    Tooltip::Show(target, "long", TooltipAnchor::Top, {}, 3);
    // The one asked for before the scene existed was dropped, not kept for later, and the second
    // tooltip did not replace the first.
    EXPECT_EQ(screen->FindAllDown<Tooltip>().size(), 2u);
    StepSeconds(1.1);
    EXPECT_EQ(screen->FindAllDown<Tooltip>().size(), 1u);
}

}
