#pragma once

#include "core/Namespaces.h"
#include "engine/objects/SceneObject.h"

#include <array>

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
void SetAnchorMinX(SceneObject& node, float x);
void SetAnchorMinY(SceneObject& node, float y);
void SetAnchorMaxX(SceneObject& node, float x);
void SetAnchorMaxY(SceneObject& node, float y);

// These set both anchors.
void SetAnchor(SceneObject& node, Vec2 point);
void SetAnchor(SceneObject& node, SceneObject const& other);
void SetAnchorX(SceneObject& node, float x);
void SetAnchorY(SceneObject& node, float y);
void SetAnchorAndPivot(SceneObject& node, Vec2 point);
void SetAnchorAndPivot(SceneObject& node, SceneObject const& other);

void SetOffsetMinX(SceneObject& node, float x);
void SetOffsetMinY(SceneObject& node, float y);
void SetOffsetMaxX(SceneObject& node, float x);
void SetOffsetMaxY(SceneObject& node, float y);
void SetOffsetX(SceneObject& node, float min, float max);
void SetOffsetY(SceneObject& node, float min, float max);

void AddAnchoredPositionX(SceneObject& node, float dx);
void AddAnchoredPositionY(SceneObject& node, float dy);
void AddSizeDeltaX(SceneObject& node, float dx);
void AddSizeDeltaY(SceneObject& node, float dy);
void AddAnchorMinX(SceneObject& node, float dx);
void AddAnchorMinY(SceneObject& node, float dy);
void AddAnchorMaxX(SceneObject& node, float dx);
void AddAnchorMaxY(SceneObject& node, float dy);
void AddOffsetMinX(SceneObject& node, float dx);
void AddOffsetMinY(SceneObject& node, float dy);
void AddOffsetMaxX(SceneObject& node, float dx);
void AddOffsetMaxY(SceneObject& node, float dy);
void AddAnchorX(SceneObject& node, float dx);
void AddAnchorY(SceneObject& node, float dy);

// The values are offsets: an inset of 10 on every side is (10, -10, 10, -10).
void SetStretch(SceneObject& node, float left, float right, float bottom, float top);

// These keep the anchors.
void SetRectSize(SceneObject& node, Vec2 size);
void SetRectSizeWidth(SceneObject& node, float width);
void SetRectSizeHeight(SceneObject& node, float height);

// Bottom left, top left, top right, bottom right. These two give zeros for a missing object.
std::array<Vec2, 4> GetWorldCorners(Ref<SceneObject> const& node);
Rect GetWorldRect(Ref<SceneObject> const& node);

}
