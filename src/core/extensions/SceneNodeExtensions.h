#pragma once

#include "core/Namespaces.h"
#include "engine/objects/SceneObject.h"

namespace Corvelle
{

void SetPositionX(SceneObject& node, float x);
void SetPositionY(SceneObject& node, float y);
void SetPositionZ(SceneObject& node, float z);
void SetPositionXY(SceneObject& node, Vec2 point);
void SetLocalPositionX(SceneObject& node, float x);
void SetLocalPositionY(SceneObject& node, float y);
void SetLocalPositionZ(SceneObject& node, float z);
void SetLocalPositionXY(SceneObject& node, Vec2 point);
void SetLocalScaleX(SceneObject& node, float x);
void SetLocalScaleY(SceneObject& node, float y);
void SetLocalScaleXY(SceneObject& node, float scale);

// Objects turn about z alone. Half a turn about x is a y scale of -1.
void SetEulerAnglesZ(SceneObject& node, float degrees);
void SetLocalEulerAnglesZ(SceneObject& node, float degrees);
void AddLocalEulerAnglesZ(SceneObject& node, float degrees);

// The object and all below it. This and the next two do nothing for a missing object.
void SetLayer(Ref<SceneObject> const& node, int layer);

// Puts the pivot on the origin of the parent, unturned and unscaled.
void Reset(Ref<SceneObject> const& node);
void SetParentReset(Ref<SceneObject> const& node, Ref<SceneObject> const& parent, bool syncLayer);

}
