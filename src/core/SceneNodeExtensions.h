#pragma once

#include "core/Namespaces.h"
#include "engine/objects/SceneObject.h"

namespace Corvelle
{

void SetPositionX(SceneObject& node, float x);
void SetPositionY(SceneObject& node, float y);
void SetLocalPositionX(SceneObject& node, float x);
void SetLocalPositionY(SceneObject& node, float y);
void SetLocalScaleX(SceneObject& node, float x);
void SetLocalScaleY(SceneObject& node, float y);

// The object and all below it. This and the next two do nothing for a missing object.
void SetLayer(Ref<SceneObject> const& node, int layer);

// Puts the pivot on the origin of the parent, unturned and unscaled.
void Reset(Ref<SceneObject> const& node);
void SetParentReset(Ref<SceneObject> const& node, Ref<SceneObject> const& parent, bool syncLayer);

}
