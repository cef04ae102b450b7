#pragma once

#include "core/Namespaces.h"
#include "engine/objects/SceneObject.h"

// Setters for one side or axis of an object's rectangle; the rest stays as it is.
namespace Corvelle
{

void SetAnchoredPositionX(SceneObject& node, float x);
void SetAnchoredPositionY(SceneObject& node, float y);
void SetSizeDeltaX(SceneObject& node, float x);
void SetSizeDeltaY(SceneObject& node, float y);
void SetPivotX(SceneObject& node, float x);
void SetPivotY(SceneObject& node, float y);

void SetAnchorMin(SceneObject& node, Vec2 point);
void SetAnchorMax(SceneObject& node, Vec2 point);

// These set both anchors.
void SetAnchorX(SceneObject& node, float x);
void SetAnchorY(SceneObject& node, float y);
void SetAnchorAndPivot(SceneObject& node, Vec2 point);

void SetOffsetMinX(SceneObject& node, float x);
void SetOffsetMinY(SceneObject& node, float y);
void SetOffsetMaxX(SceneObject& node, float x);
void SetOffsetMaxY(SceneObject& node, float y);

// The values are offsets: an inset of 10 on every side is (10, -10, 10, -10).
void SetStretch(SceneObject& node, float left, float right, float bottom, float top);

// These keep the anchors.
void SetRectSize(SceneObject& node, Vec2 size);
void SetRectSizeWidth(SceneObject& node, float width);
void SetRectSizeHeight(SceneObject& node, float height);

}
