/*
 * Keeps a child of a list at one end of the scrolled content: padding on the list makes room for
 * it, and its place is worked out anew from the scroll position on each change and each late
 * update. OnSetup stores the list and has to run first, since SetPadding, MeasureSize and Follow
 * use it unchecked.
 */
#include "screens/common/lists/AdapterContentDecorator.h"

#include "engine/base/Log.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/RecyclingList.h"

#include <algorithm>
#include <cmath>

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(AdapterContentDecorator);
TRELLIS_COMPONENT(NovelInformationContentainer);

void AdapterContentDecorator::OnSetup(RecyclingList& adapter)
{
    m_adapter = &adapter;
    if (m_paddingAtInsetEdge != PaddingMode::DO_NOT_CONTROL)
    {
        if (adapter.IsInitialized())
            Log::Debug("{} came too late to set the padding: its list is initialised already.", Node().Name());
        else
            SetPadding(MeasureSize());
    }
    adapter.PositionChanged.Connect(this, [this](double) { Follow(); });
}

void AdapterContentDecorator::AdaptToPadding()
{
    if (m_adapter && m_adapter->IsInitialized())
        SetPadding(MeasureSize());
}

void AdapterContentDecorator::SetPadding(double myNewSize)
{
    // Adding 0.6 before the cut rounds up from a fraction of about 0.4: with no inset, a size of
    // 40.3 gives 40 and one of 40.5 gives 41.
    auto padding = m_adapter->Padding();
    auto const isVertical = m_adapter->ScrollAxis() == Axis::Vertical;
    auto& atStart = isVertical ? padding.Top : padding.Left;
    auto& atEnd = isVertical ? padding.Bottom : padding.Right;
    (m_insetEdge == InsetEdgeType::START ? atStart : atEnd) = static_cast<float>(std::trunc(m_inset + myNewSize + 0.6));
    // ADAPTIVE comes here on every late update, so an unchanged padding is not set again.
    if (padding != m_adapter->Padding())
        m_adapter->SetPadding(padding);
}

void AdapterContentDecorator::LateUpdate()
{
    if (!m_adapter)
        return;
    if (m_paddingAtInsetEdge == PaddingMode::ADAPTIVE)
        AdaptToPadding();
    Follow();
}

float AdapterContentDecorator::MeasureSize() const
{
    // The height depends on the width the content gets, so it is measured at the breadth of the
    // list.
    return m_adapter->ScrollAxis() == Axis::Vertical ? Node().MeasureHeight(m_adapter->Node().Size().X) : Node().MeasureWidth();
}

void AdapterContentDecorator::Follow()
{
    auto const isAtStart = m_insetEdge == InsetEdgeType::START;
    auto const size = MeasureSize();
    auto const viewport = m_adapter->ViewportSize();
    auto const contentInset = -(isAtStart ? m_adapter->Position() : m_adapter->DistanceToEnd());
    // Held between just outside the near edge and the far edge. At the start, with size 100 and no
    // inset, position 30 gives -30, and position 250 gives -100 instead of -250.
    auto const inset = std::min(std::max(static_cast<float>(contentInset) + m_inset, -size), viewport);
    auto const start = isAtStart ? inset : viewport - inset - size;

    auto const list = m_adapter->Node().Size();
    if (m_adapter->ScrollAxis() == Axis::Vertical)
        Node().Place({0, start}, {list.X, size});
    else
        Node().Place({start, 0}, {size, list.Y});
}

}
