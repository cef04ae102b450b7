/*
 * Turns anchors, pivot, offsets and the parent's size into rectangles and affine maps. The size is
 * stored and passed down the tree by RefreshSize whenever anchors, size delta or the parent's size
 * change it, while positions and world maps are worked out on demand by walking up the parents. A
 * change of size asks for a new arrangement; a mere move, turn or scaling only marks the drawing
 * as changed.
 */
#include "engine/objects/SceneObject.h"

#include <numbers>

namespace Trellis
{

void SceneObject::SetAnchors(Vec2 min, Vec2 max)
{
    if (min == m_anchorMin && max == m_anchorMax)
        return;
    m_anchorMin = min;
    m_anchorMax = max;
    // New anchors end an earlier placement, so the hints can fit the size again.
    m_isPlaced = false;
    RefreshSize();
    RequestArranging();
    InvalidateDrawing();
}

void SceneObject::SetPivot(Vec2 pivot)
{
    if (std::exchange(m_pivot, pivot) != pivot)
        InvalidateDrawing();
}

void SceneObject::SetAnchoredPosition(Vec2 position)
{
    if (std::exchange(m_anchoredPosition, position) != position)
        InvalidateDrawing();
}

void SceneObject::SetSizeDelta(Vec2 sizeDelta)
{
    for (auto const axis : {Axis::Horizontal, Axis::Vertical})
    {
        if (sizeDelta[axis] != m_sizeDelta[axis])
            Resize(axis, sizeDelta[axis]);
    }
}

Vec2 SceneObject::OffsetMin() const
{
    // With position 10, size delta 100 and pivot 0.5 the offsets are -40 and 60.
    return m_anchoredPosition - m_sizeDelta * m_pivot;
}

Vec2 SceneObject::OffsetMax() const
{
    return OffsetMin() + m_sizeDelta;
}

void SceneObject::SetOffsets(Vec2 min, Vec2 max)
{
    // The size goes first, because the position is worked out from the new size delta.
    SetSizeDelta(max - min);
    SetAnchoredPosition(min + m_sizeDelta * m_pivot);
}

void SceneObject::SetSizeAlong(Axis axis, float size)
{
    // The anchors' share is taken off: a size of 100 between anchors 0 and 1 in a parent of 300
    // gives a delta of -200.
    Resize(axis, size - (m_anchorMax[axis] - m_anchorMin[axis]) * ParentSize()[axis]);
}

void SceneObject::Place(Vec2 fromTopLeft, Vec2 size)
{
    constexpr Vec2 topLeft{0, 1};
    // Changed anchors can move the object even if its size and anchored position keep their
    // values, which the later calls would not notice.
    if (m_anchorMin != topLeft || m_anchorMax != topLeft)
        InvalidateDrawing();
    m_isPlaced = true;
    m_anchorMin = m_anchorMax = topLeft;
    // Set directly and not through Resize, which would end fitting and overwrite the preferred and
    // given sizes.
    m_sizeDelta = size;
    RefreshSize();
    // Y grows upwards here. With 20 from the top, height 50 and pivot 0.5, Y becomes -20 - 25 =
    // -45.
    SetAnchoredPosition({fromTopLeft.X + size.X * m_pivot.X, -fromTopLeft.Y - size.Y * (1 - m_pivot.Y)});
}

Vec3 SceneObject::LocalPosition() const
{
    auto const position = AnchorPoint() + m_anchoredPosition;
    return {position.X, position.Y, m_z};
}

void SceneObject::SetLocalPosition(Vec3 position)
{
    SetAnchoredPosition(position.XY() - AnchorPoint());
    if (std::exchange(m_z, position.Z) != position.Z)
        InvalidateDrawing();
}

void SceneObject::SetScale(Vec2 scale)
{
    if (std::exchange(m_scale, scale) != scale)
        InvalidateDrawing();
}

void SceneObject::SetRotation(float degrees)
{
    if (std::exchange(m_rotation, degrees) != degrees)
        InvalidateDrawing();
}

Affine SceneObject::LocalToParent() const
{
    auto const position = AnchorPoint() + m_anchoredPosition;
    if (m_rotation == 0)
        return {m_scale.X, 0, 0, m_scale.Y, position.X, position.Y};
    return Affine::From(position, m_rotation, m_scale);
}

Affine SceneObject::LocalToWorld() const
{
    return m_parent ? m_parent->LocalToWorld() * LocalToParent() : LocalToParent();
}

Vec2 SceneObject::WorldToLocal(Vec2 point) const
{
    auto const fromWorld = LocalToWorld().Inverse();
    return fromWorld ? fromWorld->Apply(point) : Vec2();
}

Vec3 SceneObject::WorldPosition() const
{
    auto const toWorld = LocalToWorld();
    return {toWorld.X, toWorld.Y, WorldDepth()};
}

void SceneObject::SetWorldPosition(Vec3 position)
{
    auto const local = m_parent ? m_parent->WorldToLocal(position.XY()) : position.XY();
    SetLocalPosition({local.X, local.Y, position.Z - (m_parent ? m_parent->WorldDepth() : 0)});
}

Rect SceneObject::WorldRect() const
{
    return LocalToWorld().BoundsOf(LocalRect());
}

Vec2 SceneObject::AnchorPoint() const
{
    if (!m_parent)
        return {};
    // Measured from the parent's pivot: in a parent 200 wide with pivot 0.5, anchors at 1 give (1
    // - 0.5) * 200 = 100, the right edge.
    return (m_anchorMin + (m_anchorMax - m_anchorMin) * m_pivot - m_parent->m_pivot) * m_parent->m_size;
}

float SceneObject::WorldDepth() const
{
    return m_z + (m_parent ? m_parent->WorldDepth() : 0);
}

void SceneObject::SetScaleAndRotation(Affine const& map)
{
    // A mirrored object stays mirrored along the same axis.
    auto const scaleX = std::copysign(std::hypot(map.A, map.C), m_scale.X);
    // Without a width there is no direction to read and the divisions below would fail, so scale
    // and rotation stay.
    if (scaleX == 0)
        return;
    // The determinant is the product of both scales: 6 with a scale X of 2 gives a scale Y of 3.
    SetScale({scaleX, (map.A * map.D - map.B * map.C) / scaleX});
    SetRotation(std::atan2(map.C / scaleX, map.A / scaleX) * 180 / std::numbers::pi_v<float>);
}

// A size that code gives replaces the one from the layout file and ends fitting to the content.
void SceneObject::Resize(Axis axis, float sizeDelta)
{
    m_sizeDelta[axis] = sizeDelta;
    RefreshSize();
    // Between stretched anchors the delta is only a difference from the parent's size, so hints
    // and given size are left alone.
    if (IsStretched(axis))
        return;

    auto hints = m_hints;
    auto& preferred = axis == Axis::Horizontal ? hints.PreferredWidth : hints.PreferredHeight;
    if (preferred)
        preferred = sizeDelta;
    (axis == Axis::Horizontal ? hints.FitsWidth : hints.FitsHeight) = false;
    SetHints(hints);
    if (std::exchange(m_givenSize[axis], sizeDelta) != sizeDelta)
        InvalidateLayout();
}

void SceneObject::RefreshSize()
{
    auto const size = (m_anchorMax - m_anchorMin) * ParentSize() + m_sizeDelta;
    if (std::exchange(m_size, size) == size)
        return;
    // Kept until LayOut reports it through OnRectChanged, however many changes come before.
    m_wasResized = true;
    RequestArranging();
    InvalidateDrawing();
    for (auto const& child : m_children)
        child->RefreshSize();
}

}
