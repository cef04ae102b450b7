#include "engine/input/PointerEvent.h"

#include "engine/objects/SceneObject.h"

namespace Trellis
{

Vec2 PointerEvent::PositionIn(SceneObject const& object) const
{
    return object.WorldToLocal(Position);
}

Vec2 PointerEvent::PressPositionIn(SceneObject const& object) const
{
    return object.WorldToLocal(PressPosition);
}

Vec2 PointerEvent::DeltaIn(SceneObject const& object) const
{
    return object.WorldToLocal(Position) - object.WorldToLocal(Position - Delta);
}

Axis PointerEvent::DragAxis() const
{
    auto const way = Position - PressPosition;
    return std::abs(way.X) > std::abs(way.Y) ? Axis::Horizontal : Axis::Vertical;
}

void PointerEvent::CancelDrag()
{
    DragTarget = nullptr;
    IsDragging = false;
}

}
