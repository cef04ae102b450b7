#include "screens/common/drag/UIEvent_DragDrop_Move.h"

#include "engine/layout/ComponentRegistry.h"
#include "ui/SafeArea.h"

#include <algorithm>

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(UIEvent_DragDrop_Move);

namespace
{

constexpr float draggedOpacity = 0.3f;

}

void UIEvent_DragDrop_Move::AddEvent_DragDropMove(SceneObject& object, Vec2 offset)
{
    object.GetOrAdd<UIEvent_DragDrop_Move>()->m_offset = offset;
}

void UIEvent_DragDrop_Move::OnDrag_Start(bool startdrag)
{
    Node().SetOpacity(startdrag ? draggedOpacity : 1);
}

// The limits are worked out at every step, since the window may have changed its size.
void UIEvent_DragDrop_Move::OnDrag_Move(Vec2 mousepos, Vec2 lastclickpos)
{
    auto const safeArea = Node().FindUp<SafeArea>();
    auto const& area = safeArea ? safeArea->Node() : *Node().Parent();
    auto const room = area.LocalRect();
    auto const extent = Node().Size() + m_offset;
    auto const pivot = Node().Pivot();

    auto const before = Node().WorldPosition();
    auto position = area.WorldToLocal(before.XY() + mousepos - lastclickpos);
    for (auto const axis : {Axis::Horizontal, Axis::Vertical})
    {
        auto const min = room.Min()[axis] + extent[axis] * pivot[axis];
        auto const max = room.Max()[axis] - extent[axis] * (1 - pivot[axis]);
        position[axis] = std::max(std::min(position[axis], max), min);
    }
    auto const after = area.LocalToWorld().Apply(position);
    Node().SetWorldPosition({after.X, after.Y, before.Z});
}

// An object that is hidden under the finger hears of no end of its drag.
void UIEvent_DragDrop_Move::OnDisabled()
{
    if (std::exchange(m_startDrag, false))
        OnDrag_Start(false);
}

}
