/*
 * Keeps a header at the lower end of a list's top padding until the list reaches the holding
 * position, and at the top edge from there on. The placement is worked out afresh from the list's
 * position and padding and the header's measured height, both on position changes and in
 * LateUpdate, so it also follows changes of size.
 */
#include "ui/controls/lists/StickyHeader.h"

#include "engine/layout/ComponentRegistry.h"
#include "ui/controls/lists/SimpleListAdapterBase.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(StickyHeader);

float StickyHeader::Height() const
{
    return Node().MeasureHeight(Node().Parent()->Size().X);
}

float StickyHeader::Progress() const
{
    // With a holding position of 200, a list position of 50 gives 0.25. A holding position of 0
    // means that the header is always held, hence 1.
    auto const holding = m_list ? HoldingPosition() : 0;
    return holding > 0 ? Clamp01(static_cast<float>(m_list->Position() / holding)) : 1;
}

void StickyHeader::OnPotentialDrag(PointerEvent&)
{
    if (Progress() == 1)
        m_list->StopMovement();
}

void StickyHeader::OnCreated()
{
    m_list = Node().FindUp<SimpleListAdapterBase>();
    m_list->PositionChanged.Connect(this, [this](double) { RestrictHeaderRectInViewport(); });
    RestrictHeaderRectInViewport();
}

void StickyHeader::LateUpdate()
{
    RestrictHeaderRectInViewport();
}

double StickyHeader::HoldingPosition() const
{
    // With a top padding of 300, no padding item and a header 100 high, the header is held from
    // 200 on.
    return std::max(m_list->Padding().Top + m_list->TopPaddingItemSize() - Height(), 0.0f);
}

void StickyHeader::RestrictHeaderRectInViewport()
{
    auto const holding = HoldingPosition();
    auto const wasHeld = std::exchange(m_wasHeld, m_list->Position() > holding);
    // Only an undragged move from held to free is stopped. m_wasHeld is already false by now, so a
    // position event raised by SetPosition does not stop the list again, and the next fling from
    // here passes.
    if (wasHeld && holding > 0 && m_list->Position() < holding && m_list->Motion().IsMoving() && !m_list->IsDragging())
    {
        m_list->StopMovement();
        m_list->SetPosition(holding);
    }
    auto const inset = holding > 0 ? std::max(holding - m_list->Position(), 0.0) : 0;
    Node().Place({0, static_cast<float>(inset)}, {m_list->Node().Size().X, Height()});
    m_list->SetHeaderHeight(Height());
}

}
