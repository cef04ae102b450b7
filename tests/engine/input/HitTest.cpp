#include "engine/input/Input.h"
#include "engine/layout/Canvas.h"
#include "engine/platform/Platform.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Touch.h"

#include <gtest/gtest.h>

namespace Trellis
{

using namespace Testing;

namespace
{

std::string HitAt(float left, float top)
{
    auto const hit = Input::HitTest(At(left, top));
    return hit ? hit->Name() : "nothing";
}

}

TEST(HitTest, FindsTheFrontmostThatTakesTouches)
{
    ShowOnCanvas(R"(
        <Image name="ground" fill="">
          <Image name="lower" left="0" top="0" width="400" height="200"/>
          <Image name="upper" left="200" top="0" width="400" height="200"/>
          <Image name="decoration" hits="false" left="0" top="200" width="200" height="200"/>
          <Node name="empty" left="200" top="200" width="200" height="200"/>
          <Button name="invisible" left="400" top="200" width="200" height="200"/>
          <Image name="inactive" active="false" left="600" top="200" width="200" height="200"/>
          <Clip left="0" top="400" width="200" height="200"><Image name="clipped" left="0" top="0" width="400" height="200"/></Clip>
          <Node left="0" top="600" width="200" height="200"><Image name="overhang" left="0" top="0" width="400" height="200"/></Node>
        </Image>)");

    std::tuple<float, float, std::string> const cases[]
        = {{100, 100, "lower"}, {300, 100, "upper"}, {100, 300, "ground"}, {300, 300, "ground"}, {500, 300, "invisible"},
            {700, 300, "ground"}, {100, 500, "clipped"}, {300, 500, "ground"}, {300, 700, "overhang"}, {-1, 100, "nothing"}};
    for (auto const& [left, top, name] : cases)
        EXPECT_EQ(HitAt(left, top), name) << left << ", " << top;
}

TEST(HitTest, GoesThroughCanvasesByOrderAndPassesThoseThatAreShut)
{
    auto const first = ShowOnCanvas(R"(<Image name="first" fill=""/>)");
    auto const second = ShowOnCanvas(R"(<Node fill=""><Image name="second" fill=""/></Node>)");
    EXPECT_EQ(HitAt(500, 500), "second");

    second->SetReceivesInput(false);
    EXPECT_EQ(HitAt(500, 500), "first");
    second->SetReceivesInput(true);

    first->FindUp<Canvas>()->SetOrder(1);
    EXPECT_EQ(HitAt(500, 500), "first");
    first->FindUp<Canvas>()->SetReceivesInput(false);
    EXPECT_EQ(HitAt(500, 500), "second");
}

TEST(HitTest, SmallControlsHaveAFingerWideTouchArea)
{
    Platform::Get().SetScreenSize({540, 960});
    ShowOnCanvas(R"(
        <Node fill="">
          <Button name="row" left="0" top="0" width="1080" height="200">
            <Button name="like" left="100" top="80" width="40" height="40"/>
            <Button name="dislike" left="170" top="80" width="40" height="40"/>
          </Button>
          <Button name="field" left="0" top="400" width="600" height="112"/>
          <Button name="beside" left="610" top="430" width="40" height="40"/>
        </Node>)");

    std::tuple<float, float, std::string> const cases[] = {{72, 52, "like"}, {66, 100, "row"}, {150, 100, "like"}, {162, 100, "dislike"},
        {596, 450, "field"}, {604, 450, "beside"}, {690, 450, "nothing"}};
    for (auto const& [left, top, name] : cases)
        EXPECT_EQ(HitAt(left / 2, top / 2), name) << left << ", " << top;
}

}
