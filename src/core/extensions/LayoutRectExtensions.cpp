#include "core/extensions/LayoutRectExtensions.h"

#include "core/extensions/GeometryExtensions.h"

namespace Corvelle
{

void SetAnchoredPositionX(SceneObject& node, float x)
{
    node.SetAnchoredPosition(WithX(node.AnchoredPosition(), x));
}

void SetAnchoredPositionY(SceneObject& node, float y)
{
    node.SetAnchoredPosition(WithY(node.AnchoredPosition(), y));
}

void SetSizeDeltaX(SceneObject& node, float x)
{
    node.SetSizeDelta(WithX(node.SizeDelta(), x));
}

void SetSizeDeltaY(SceneObject& node, float y)
{
    node.SetSizeDelta(WithY(node.SizeDelta(), y));
}

void SetPivotX(SceneObject& node, float x)
{
    node.SetPivot(WithX(node.Pivot(), x));
}

void SetPivotY(SceneObject& node, float y)
{
    node.SetPivot(WithY(node.Pivot(), y));
}

void SetAnchorMin(SceneObject& node, Vec2 point)
{
    node.SetAnchors(point, node.AnchorMax());
}

void SetAnchorMax(SceneObject& node, Vec2 point)
{
    node.SetAnchors(node.AnchorMin(), point);
}

void SetAnchorX(SceneObject& node, float x)
{
    node.SetAnchors(WithX(node.AnchorMin(), x), WithX(node.AnchorMax(), x));
}

void SetAnchorY(SceneObject& node, float y)
{
    node.SetAnchors(WithY(node.AnchorMin(), y), WithY(node.AnchorMax(), y));
}

void SetAnchorAndPivot(SceneObject& node, Vec2 point)
{
    node.SetAnchors(point, point);
    node.SetPivot(point);
}

void SetOffsetMinX(SceneObject& node, float x)
{
    node.SetOffsets(WithX(node.OffsetMin(), x), node.OffsetMax());
}

void SetOffsetMinY(SceneObject& node, float y)
{
    node.SetOffsets(WithY(node.OffsetMin(), y), node.OffsetMax());
}

void SetOffsetMaxX(SceneObject& node, float x)
{
    node.SetOffsets(node.OffsetMin(), WithX(node.OffsetMax(), x));
}

void SetOffsetMaxY(SceneObject& node, float y)
{
    node.SetOffsets(node.OffsetMin(), WithY(node.OffsetMax(), y));
}

void SetStretch(SceneObject& node, float left, float right, float bottom, float top)
{
    node.SetAnchors({0, 0}, {1, 1});
    node.SetOffsets({left, bottom}, {right, top});
}

void SetRectSize(SceneObject& node, Vec2 size)
{
    SetRectSizeWidth(node, size.X);
    SetRectSizeHeight(node, size.Y);
}

void SetRectSizeWidth(SceneObject& node, float width)
{
    node.SetSizeAlong(Axis::Horizontal, width);
}

void SetRectSizeHeight(SceneObject& node, float height)
{
    node.SetSizeAlong(Axis::Vertical, height);
}

void SetAnchorMinX(SceneObject& node, float x)
{
    SetAnchorMin(node, WithX(node.AnchorMin(), x));
}

void SetAnchorMinY(SceneObject& node, float y)
{
    SetAnchorMin(node, WithY(node.AnchorMin(), y));
}

void SetAnchorMaxX(SceneObject& node, float x)
{
    SetAnchorMax(node, WithX(node.AnchorMax(), x));
}

void SetAnchorMaxY(SceneObject& node, float y)
{
    SetAnchorMax(node, WithY(node.AnchorMax(), y));
}

void SetAnchor(SceneObject& node, Vec2 point)
{
    node.SetAnchors(point, point);
}

void SetAnchor(SceneObject& node, SceneObject const& other)
{
    node.SetAnchors(other.AnchorMin(), other.AnchorMax());
}

void SetAnchorAndPivot(SceneObject& node, SceneObject const& other)
{
    SetAnchor(node, other);
    node.SetPivot(other.Pivot());
}

void SetOffsetX(SceneObject& node, float min, float max)
{
    SetOffsetMinX(node, min);
    SetOffsetMaxX(node, max);
}

void SetOffsetY(SceneObject& node, float min, float max)
{
    SetOffsetMinY(node, min);
    SetOffsetMaxY(node, max);
}

void AddAnchoredPositionX(SceneObject& node, float dx)
{
    SetAnchoredPositionX(node, node.AnchoredPosition().X + dx);
}

void AddAnchoredPositionY(SceneObject& node, float dy)
{
    SetAnchoredPositionY(node, node.AnchoredPosition().Y + dy);
}

void AddSizeDeltaX(SceneObject& node, float dx)
{
    SetSizeDeltaX(node, node.SizeDelta().X + dx);
}

void AddSizeDeltaY(SceneObject& node, float dy)
{
    SetSizeDeltaY(node, node.SizeDelta().Y + dy);
}

void AddAnchorMinX(SceneObject& node, float dx)
{
    SetAnchorMinX(node, node.AnchorMin().X + dx);
}

void AddAnchorMinY(SceneObject& node, float dy)
{
    SetAnchorMinY(node, node.AnchorMin().Y + dy);
}

void AddAnchorMaxX(SceneObject& node, float dx)
{
    SetAnchorMaxX(node, node.AnchorMax().X + dx);
}

void AddAnchorMaxY(SceneObject& node, float dy)
{
    SetAnchorMaxY(node, node.AnchorMax().Y + dy);
}

void AddOffsetMinX(SceneObject& node, float dx)
{
    SetOffsetMinX(node, node.OffsetMin().X + dx);
}

void AddOffsetMinY(SceneObject& node, float dy)
{
    SetOffsetMinY(node, node.OffsetMin().Y + dy);
}

void AddOffsetMaxX(SceneObject& node, float dx)
{
    SetOffsetMaxX(node, node.OffsetMax().X + dx);
}

void AddOffsetMaxY(SceneObject& node, float dy)
{
    SetOffsetMaxY(node, node.OffsetMax().Y + dy);
}

void AddAnchorX(SceneObject& node, float dx)
{
    AddAnchorMinX(node, dx);
    AddAnchorMaxX(node, dx);
}

void AddAnchorY(SceneObject& node, float dy)
{
    AddAnchorMinY(node, dy);
    AddAnchorMaxY(node, dy);
}

std::array<Vec2, 4> GetWorldCorners(Ref<SceneObject> const& node)
{
    if (!node)
        return {};
    auto const rect = node->LocalRect();
    auto const toWorld = node->LocalToWorld();
    return {
        toWorld.Apply(rect.Min()), toWorld.Apply({rect.X, rect.Top()}), toWorld.Apply(rect.Max()), toWorld.Apply({rect.Right(), rect.Y})};
}

Rect GetWorldRect(Ref<SceneObject> const& node)
{
    return node ? node->WorldRect() : Rect();
}

}
