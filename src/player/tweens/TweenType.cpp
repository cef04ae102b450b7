/*
 * Reads or writes one geometric property of a node as a pair of numbers, so that tweens and start
 * values need not know which one they move.
 */
#include "player/tweens/TweenType.h"

#include "core/extensions/LayoutRectExtensions.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Episode
{

Vec2 ValueOf(SceneObject const& node, TweenType type)
{
    switch (type)
    {
    case TweenType::ANCHORED_POSITION: return node.AnchoredPosition();
    case TweenType::SCALE: return node.Scale();
    case TweenType::SIZE: return node.Size();
    case TweenType::WORLD_POSITION: return {node.WorldPosition().X, node.WorldPosition().Y};
    }
    // Reached only by a number outside the enumeration. The setter does nothing in that case.
    return {};
}

void SetValueOf(SceneObject& node, TweenType type, Vec2 value)
{
    switch (type)
    {
    case TweenType::ANCHORED_POSITION: return node.SetAnchoredPosition(value);
    case TweenType::SCALE: return node.SetScale(value);
    case TweenType::SIZE: return SetRectSize(node, value);
    // Keeps the depth: writing 5, 7 to a node at depth 3 gives 5, 7, 3.
    case TweenType::WORLD_POSITION: return node.SetWorldPosition({value.X, value.Y, node.WorldPosition().Z});
    }
}

}
