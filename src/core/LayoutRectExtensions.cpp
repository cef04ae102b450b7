#include "core/LayoutRectExtensions.h"

#include "core/GeometryExtensions.h"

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

}
