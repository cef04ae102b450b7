#include "workshop/editor/common/CharacterPositionMgr.h"

#include <gtest/gtest.h>

namespace Plumvine::Workshop
{

using enum CharacterPosition;

TEST(CharacterPositionMgr, SpreadsCharactersAndThenReusesTheOldestPlace)
{
    CharacterPositionMgr stage;
    EXPECT_EQ(stage.GetPosition(1), RightMost);
    EXPECT_EQ(stage.GetPosition(2), LeftMost);
    EXPECT_EQ(stage.GetPosition(3), Center);
    EXPECT_EQ(stage.GetPosition(4), RightMost);

    // One who comes back takes the old place, so it is not the next to be given away.
    EXPECT_EQ(stage.GetPosition(5), LeftMost);
    EXPECT_EQ(stage.GetPosition(6), Center);
    stage.SetPositionAuto(1);
    EXPECT_EQ(stage.GetPosition(1), RightMost);
    EXPECT_EQ(stage.GetPosition(7), LeftMost);

    stage.Reset();
    stage.SetPositionManual(1, Center);
    EXPECT_EQ(stage.GetPosition(2), RightMost);
}

TEST(CharacterPositionMgr, TakesAnAuthorsChoiceOnlyWhereItHasASlot)
{
    CharacterPositionMgr stage;
    stage.SetPositionManual(1, Left);
    EXPECT_EQ(stage.GetPosition(1), RightMost);
    stage.SetPositionManual(1, Right);
    EXPECT_EQ(stage.GetPosition(1), RightMost);

    stage.SetPositionManual(1, Center);
    EXPECT_EQ(stage.GetPosition(1), Center);
    EXPECT_EQ(stage.GetPosition(2), LeftMost);
}

TEST(CharacterPositionMgr, AlwaysHasAPlaceToStartAt)
{
    EXPECT_EQ(CharacterPositionMgr({}, Left).GetPosition(1), Center);
    EXPECT_EQ(CharacterPositionMgr({Right, Left}, Center).GetPosition(1), Left);
}

}
