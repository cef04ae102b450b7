/*
 * Measures the first child, derives the scroll limits from that size and places the child at the
 * negated position.
 */
#include "engine/lists/ScrollView.h"

#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(ScrollView, .Alias = "Scroll");

SceneObject* ScrollView::Content() const
{
    auto const children = Node().Children();
    return children.empty() ? nullptr : children.front().get();
}

std::optional<float> ScrollView::MeasureWidth()
{
    auto* const content = Content();
    return content ? std::optional(content->MeasureWidth()) : std::nullopt;
}

std::optional<float> ScrollView::MeasureHeight(float width)
{
    auto* const content = Content();
    if (!content)
        return std::nullopt;
    return content->MeasureHeight(ScrollAxis() == Axis::Vertical ? width : std::max(width, content->MeasureWidth()));
}

void ScrollView::PlaceContent()
{
    auto size = Node().Size();
    // Rebase reads ContentSize(), so the new size has to be stored before it.
    m_contentSize = (ScrollAxis() == Axis::Vertical ? MeasureHeight(size.X) : MeasureWidth()).value_or(0);
    Rebase();
    // A content of 300 in a viewport of 500 is placed 500 long, while m_contentSize stays 300 and
    // the range 0.
    size[ScrollAxis()] = std::max(m_contentSize, ViewportSize());
    if (auto* const content = Content())
        content->Place(Oriented(static_cast<float>(-Position()), 0), size);
}

}
