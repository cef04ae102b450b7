/*
 * Exercises free helpers that change one part of a scene object, such as a side, an anchor, a
 * parent or a colour channel, and checks that the neighbouring parts stay as they were. The tests
 * build small trees, call the helpers and read the results back from the objects themselves.
 * Several then destroy an object and call again with the reference they still hold, since the
 * helpers must cope with a target that is gone.
 */
#include "core/extensions/GraphicExtensions.h"
#include "core/extensions/LayoutRectExtensions.h"
#include "core/extensions/SceneNodeExtensions.h"
#include "core/extensions/SceneNodeUtility.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "core/extensions/ScrollViewExtensions.h"
#include "core/extensions/SelectionUtility.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/lists/ScrollView.h"

#include <gmock/gmock.h>

namespace Corvelle
{

struct ChildItemProbe : Component
{
    // No position in a list is -1, so an item whose setup callback was skipped would stand out.
    int Index = -1;
};

TRELLIS_COMPONENT(ChildItemProbe);

TEST(LayoutRectExtensions, ChangeOneSideAndKeepTheRest)
{
    auto const parent = SceneObject::Create("Parent");
    auto const node = SceneObject::Create("Node", parent.Get());
    SetRectSize(*parent, {200, 100});

    // The offsets are left, right, bottom, top. The parent is 200 by 100, so the size is 200 - 10
    // - 20 = 170 by 100 - 5 - 15 = 80.
    SetStretch(*node, 10, -20, 5, -15);
    EXPECT_EQ(node->Size(), (Vec2{170, 80}));
    SetOffsetMinY(*node, 25);
    SetOffsetMaxX(*node, 0);
    EXPECT_EQ(node->Size(), (Vec2{190, 60}));
    // Both X anchors move to the same point, while the Y anchors keep the stretch from 0 to 1.
    SetAnchorX(*node, 0.5f);
    EXPECT_EQ(node->AnchorMin(), (Vec2{0.5f, 0}));
    EXPECT_EQ(node->AnchorMax(), (Vec2{0.5f, 1}));
}

TEST(SceneNodeExtensions, SetParentResetTakesOverTheLayerAndClearsThePose)
{
    auto const parent = SceneObject::Create("Parent");
    auto const node = SceneObject::Create("Node");
    auto const leaf = SceneObject::Create("Leaf", SceneObject::Create("Branch", node.Get()).Get());
    parent->SetLayer(5);
    SetLocalPositionX(*node, 30);
    SetLocalScaleY(*node, 2);

    // The layer has to reach the whole subtree, which is why the check below looks at the leaf two
    // levels down and not at the node itself.
    SetParentReset(node, parent, true);

    EXPECT_EQ(GetSceneObjectAtPath(parent, "Node/Branch/Leaf"), leaf);
    EXPECT_EQ(leaf->Layer(), 5);
    EXPECT_EQ(node->LocalPosition(), Vec3());
    EXPECT_EQ(node->Scale(), (Vec2{1, 1}));
}

TEST(SceneObjectExtensions, AcceptADestroyedObject)
{
    auto const node = SceneObject::Create("Node");
    auto const probe = SafeGetComponent<ChildItemProbe>(node);
    EXPECT_EQ(GetComponentAtPath<ChildItemProbe>(node, ""), probe);

    // The component goes first and its object second, so the calls below receive a reference to an
    // object that no longer exists.
    SafeDestroy(probe);
    SafeDestroy(node);
    SetParentReset(node, nullptr, true);

    EXPECT_FALSE(SafeGetComponent<ChildItemProbe>(node));
    EXPECT_FALSE(GetComponentAtPath<ChildItemProbe>(node, "Child"));
}

TEST(SceneNodeUtility, SetChildItemsMakesAndDestroysOnlyTheDifference)
{
    auto const container = SceneObject::Create("Container");
    auto const itemTemplate = SceneObject::Create("Template", container.Get())->Add<ChildItemProbe>();
    // The template is switched off, yet the items copied from it must come out active, and it must
    // still be off at the end.
    itemTemplate->Node().SetActive(false);
    int created = 0;
    auto const show = [&](int count)
    {
        return SceneNodeUtility::SetChildItems(
            *container, count, *itemTemplate, [](int index, auto& item) { item.Index = index; }, [&](auto&) { ++created; });
    };

    auto const three = show(3);
    // Shrinking keeps the first items as the same objects and destroys the surplus from the end,
    // so references to surviving items stay good.
    EXPECT_THAT(show(2), testing::ElementsAre(three[0], three[1]));
    EXPECT_FALSE(three[2]);
    EXPECT_TRUE(three[1]->Node().IsActive());
    EXPECT_EQ(show(4).back()->Index, 3);
    // Three items for the first call and two more to grow from two to four; the kept ones do not
    // run the creation callback again.
    EXPECT_EQ(created, 5);

    // A negative count acts like zero. The one child left is the template, which is never counted
    // as an item.
    show(-1);
    EXPECT_EQ(container->Children().size(), 1);
    EXPECT_FALSE(itemTemplate->Node().IsActive());
}

TEST(LayoutRectExtensions, AddToOneAxisAndGiveTheCornersOfATurnedObject)
{
    auto const parent = SceneObject::Create("Parent");
    auto const node = SceneObject::Create("Node", parent.Get());
    SetRectSize(*parent, {200, 100});
    SetStretch(*node, 0, 0, 0, 0);
    SetOffsetX(*node, 10, -20);
    AddOffsetMaxY(*node, -30);
    // Both anchors shift by the same amount, so the width stays 200 - 10 - 20 = 170.
    AddAnchorX(*node, 0.25f);
    EXPECT_EQ(std::pair(node->AnchorMin(), node->AnchorMax()), std::pair(Vec2{0.25f, 0}, Vec2{1.25f, 1}));
    EXPECT_EQ(node->Size(), (Vec2{170, 70}));

    SetLocalEulerAnglesZ(*parent, 30);
    // This sets the world angle, so the parent's 30 degrees must not add to it. At 90 degrees the
    // 170 wide bottom edge points up and the 70 high left edge points towards negative X.
    SetEulerAnglesZ(*node, 90);
    auto const [bottomLeft, topLeft, topRight, bottomRight] = GetWorldCorners(node);
    EXPECT_NEAR((bottomRight - bottomLeft).Y, 170, 0.01);
    EXPECT_NEAR((topLeft - bottomLeft).X, -70, 0.01);
    EXPECT_NEAR((topRight - topLeft).Y, 170, 0.01);
}

TEST(ScrollViewExtensions, MoveAlongTheScrollersOwnAxisAlone)
{
    DefineLayout("Strip", R"(<Scroll axis="Horizontal" width="100" height="100"><Node width="500"/></Scroll>)");
    auto const strip = Instantiate("Strip")->Find<ScrollView>();
    // The content is 500 wide in a view of 100, which leaves 400 to scroll, and a quarter of that
    // is 100.
    SetNormalizedPositionX(strip, 0.25);
    // The view scrolls horizontally, so a Y position must leave it where it is.
    SetNormalizedPositionY(strip, 0);
    EXPECT_EQ(strip->Position(), 100);
}

TEST(GraphicExtensions, ChangeOneChannelAndAcceptADestroyedGraphic)
{
    auto const node = SceneObject::Create("Node");
    auto const renderer = node->Add<SpriteRenderer>();
    SetColorA(*renderer, 0.5f);
    // Setting RGB must keep the alpha of 0.5 written just before.
    SetColorRGB(*renderer, Color::Black());
    SetColorG(*renderer, 1);
    EXPECT_EQ(renderer->Colour(), (Color{0, 1, 0, 0.5f}));

    auto const image = node->Add<Image>();
    node->Destroy();
    EXPECT_NO_THROW(SetColorA(image, 0));
}

TEST(SelectionUtility, FindsAComponentOfTheSelectedObjectWhileThatLives)
{
    auto const node = SceneObject::Create("Node");
    auto const image = node->Add<Image>();
    Input::Select(node.Get());
    EXPECT_EQ(SelectionUtility::GetComponentFromSelectedObject<Image>(), image);
    node->Destroy();
    EXPECT_FALSE(SelectionUtility::GetComponentFromSelectedObject<Image>());
}

}
