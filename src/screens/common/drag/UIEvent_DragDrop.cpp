#include "screens/common/drag/UIEvent_DragDrop.h"

namespace Plumvine::Screens
{

// From the press on, so that the way which the pointer took before it counted as a drag is not lost.
void UIEvent_DragDrop::OnBeginDrag(PointerEvent& event)
{
    event.IsEligibleForClick = false;
    m_startDrag = true;
    m_startclickPos = m_lastclickpos = event.PressPosition;
    OnDrag_Start(true);
}

void UIEvent_DragDrop::OnDrag(PointerEvent& event)
{
    if (!m_startDrag)
        return;
    OnDrag_Move(event.Position, m_lastclickpos);
    m_lastclickpos = event.Position;
}

void UIEvent_DragDrop::OnEndDrag(PointerEvent& event)
{
    m_startDrag = false;
    m_endclickPos = m_lastclickpos = event.Position;
    OnDrag_Start(false);
}

}
