#pragma once

#include "engine/base/Geometry.h"
#include "engine/objects/Object.h"

namespace Trellis
{

class SceneObject;

// One press of the pointer, from down to up; every handler on the way gets the same event. Positions are screen pixels from the lower
// left corner. There is one pointer: further fingers and the other mouse buttons never arrive here.
struct PointerEvent
{
    Vec2 Position;
    Vec2 PressPosition;
    Vec2 Delta; // Since the previous event.
    Vec2 ScrollDelta; // Notches of the wheel; up and right are positive.
    int ClickCount = 0; // 2 for the second press of a double click.

    Ref<SceneObject> PressedObject; // What the press hit, which may lie below the handler's own object.
    Ref<SceneObject> DragTarget; // Who gets the drag events.
    bool IsDragging = false;

    // A handler may clear these: to keep the release from being a click, and to be dragged from the first pixel on.
    bool IsEligibleForClick = false;
    bool UsesDragThreshold = true;

    // The positions in an object's own space.
    Vec2 PositionIn(SceneObject const&) const;
    Vec2 PressPositionIn(SceneObject const&) const;
    Vec2 DeltaIn(SceneObject const&) const;

    // The axis along which the pointer has come furthest since the press.
    Axis DragAxis() const;

    // Nobody hears of this drag any more, not even of its end.
    void CancelDrag();
};

}
