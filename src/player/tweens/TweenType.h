/*
 * Names the geometric properties that vector tweens and start values can address, with one
 * function to read and one to write.
 */
#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

namespace Trellis
{
class SceneObject;
}

namespace Plumvine::Episode
{

TRELLIS_ENUM(TweenType, int32_t, ANCHORED_POSITION, SCALE, SIZE, WORLD_POSITION);

Vec2 ValueOf(SceneObject const&, TweenType);
void SetValueOf(SceneObject&, TweenType, Vec2);

}
