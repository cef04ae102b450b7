/*
 * Measures objects and lays out those that are out of date. One flag marks an object that needs
 * arranging and another marks its ancestors, so that a pass descends only where there is work.
 * Measures come up from the content and are cached, while rectangles are settled from the top
 * down: an object fits itself, reports a new size, arranges its children and then lets the stale
 * ones do the same.
 */
#include "engine/base/Guards.h"
#include "engine/layout/LayoutGroup.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>

namespace Trellis
{

namespace
{

// Arranging may change content again. What has not settled by then goes on in the next frame.
constexpr int maxLayoutPasses = 8;

}

float LayoutHints::Limit(Axis axis, float size) const
{
    // The minimum wins over a smaller maximum: 50 and 40 give 50.
    return std::max(std::min(size, MaxSize[axis]), MinSize[axis]);
}

void SceneObject::SetHints(LayoutHints const& hints)
{
    if (std::exchange(m_hints, hints) == hints)
        return;
    RequestArranging();
    if (m_parent)
        m_parent->InvalidateLayout();
}

float SceneObject::MeasureWidth()
{
    if (!m_hints.PreferredWidth && !m_contentWidth)
        m_contentWidth = MeasureContentWidth();
    // Limits are applied after the cache, so new limits need no new measuring of the content.
    return m_hints.Limit(Axis::Horizontal, m_hints.PreferredWidth ? *m_hints.PreferredWidth : *m_contentWidth);
}

float SceneObject::MeasureHeight(float width)
{
    if (m_hints.PreferredHeight)
        return m_hints.Limit(Axis::Vertical, *m_hints.PreferredHeight);
    if (m_hints.Aspect > 0)
        return m_hints.Limit(Axis::Vertical, width / m_hints.Aspect);
    // Only the last width is remembered; asking for another one measures the content again.
    if (!m_contentSizeAtWidth || m_contentSizeAtWidth->X != width)
        m_contentSizeAtWidth = Vec2{width, MeasureContentHeight(width)};
    return m_hints.Limit(Axis::Vertical, m_contentSizeAtWidth->Y);
}

// The change climbs only for as long as somebody relied on a measure, so a list with a size of its own keeps its rows' changes to itself.
void SceneObject::InvalidateLayout()
{
    InvalidateDrawing();
    for (auto* object = this; object; object = object->m_parent)
    {
        auto const wasMeasured = object->m_contentWidth || object->m_contentSizeAtWidth;
        object->m_contentWidth.reset();
        object->m_contentSizeAtWidth.reset();
        object->RequestArranging();
        // An inactive object adds nothing to its parent's measure, so its changes stop here too.
        if (!wasMeasured || !object->m_isActive)
            break;
    }
}

void SceneObject::LayOutNow()
{
    // The rectangle depends on the ancestors, so theirs are settled first.
    if (m_parent)
        m_parent->SettleOwnRectangle();
    // A hook may destroy the object or ask for layout from within a pass, hence the tests before
    // each one.
    for (auto pass = 0; pass < maxLayoutPasses && IsLayoutStale() && !m_isLayingOut && !IsDestroyed(); ++pass)
        LayOut();
}

// Whole units, so that handing the width down through margins loses nothing and a text never wraps by a rounding error.
float SceneObject::MeasureContentWidth()
{
    return MeasureContent(
        Axis::Horizontal,
        [](Component& component)
        {
            auto const width = component.MeasureWidth();
            return width ? std::optional(std::ceil(*width)) : width;
        },
        [](SceneObject& child) { return child.MeasureWidth() + child.m_hints.Margin.Horizontal(); });
}

float SceneObject::MeasureContentHeight(float width)
{
    return MeasureContent(
        Axis::Vertical, [width](Component& component) { return component.MeasureHeight(width); },
        [width](SceneObject& child) { return child.MeasureHeight(child.WidthInside(width)) + child.m_hints.Margin.Vertical(); });
}

template<class OfComponent, class OfChild>
float SceneObject::MeasureContent(Axis axis, OfComponent ofComponent, OfChild ofChild)
{
    std::optional<float> largest;
    for (auto const& component : m_components)
    {
        // An empty optional counts as less than any number, so a component without a measure
        // changes nothing.
        if (component->IsEnabled())
            largest = std::max(largest, ofComponent(*component));
    }
    if (largest)
        return *largest;
    for (auto const& child : m_children)
    {
        // Children count as lying over each other: 40 and 70 give 70, not 110. They are asked only
        // if no enabled component gave a measure.
        if (child->m_isActive && !child->m_hints.IgnoresLayout)
            largest = std::max(largest, std::optional(ofChild(*child)));
    }
    return largest.value_or(m_givenSize[axis]);
}

float SceneObject::WidthInside(float parentWidth)
{
    // Works with the width handed in, as the parent may not have taken it yet. Anchors 0 and 1
    // with a delta of -20 inside 300 give 280.
    return FitsAlong(Axis::Horizontal) ? MeasureWidth() : (m_anchorMax.X - m_anchorMin.X) * parentWidth + m_sizeDelta.X;
}

bool SceneObject::FitsAlong(Axis axis) const
{
    if (m_isPlaced || IsStretched(axis))
        return false;
    return axis == Axis::Horizontal ? m_hints.FitsWidth || m_hints.PreferredWidth : m_hints.FitsHeight || m_hints.PreferredHeight;
}

void SceneObject::RequestArranging()
{
    m_needsArranging = true;
    ReportStaleLayout();
}

void SceneObject::ReportStaleLayout()
{
    for (auto* object = this; object->m_isActive && object->m_parent; object = object->m_parent)
    {
        // An ancestor already marked has passed the news on, or will do so through SetActive once
        // it is activated.
        if (std::exchange(object->m_parent->m_hasStaleDescendant, true))
            break;
    }
}

void SceneObject::CallEnabled(void (Component::*hook)())
{
    for (size_t index = 0; index < m_components.size() && !IsDestroyed(); ++index) // A hook may add components.
    {
        if (m_components[index]->IsEnabled())
            m_components[index]->Call(hook);
    }
}

void SceneObject::Fit()
{
    CallEnabled(&Component::Fit);
    // The width comes first because the height may depend on it, as with wrapped text.
    auto const width = FitsAlong(Axis::Horizontal) ? MeasureWidth() : m_size.X;
    if (FitsAlong(Axis::Vertical))
        m_sizeDelta.Y = MeasureHeight(width);
    if (FitsAlong(Axis::Horizontal))
        m_sizeDelta.X = width;
    RefreshSize();
}

// Gives a descendant its final rectangle without a full pass. Only layout groups arrange here: any other component may be the very one
// that asked for the layout.
void SceneObject::SettleOwnRectangle()
{
    if (m_isLayingOut)
        return;
    if (m_parent)
        m_parent->SettleOwnRectangle();
    if (!m_needsArranging)
        return;
    auto const layingOut = Hold(m_isLayingOut);
    Fit();
    // m_needsArranging stays set, so the full pass still reports the new size and lets the other
    // components arrange.
    if (auto const group = Find<LayoutGroup>(); group && group->IsEnabled())
        group->Arrange();
}

void SceneObject::LayOut()
{
    // While this is held, a hook that asks for layout cannot start another one on the same object.
    auto const layingOut = Hold(m_isLayingOut);
    if (m_needsArranging)
    {
        Fit();
        // Cleared after Fit, whose own resizing sets it again, but before the hooks, so that what
        // they request remains for the next pass.
        m_needsArranging = false;
        if (std::exchange(m_wasResized, false))
        {
            for (size_t index = 0; index < m_components.size(); ++index)
                m_components[index]->CallIfCreated(&Component::OnRectChanged);
        }
        CallEnabled(&Component::Arrange);
    }

    auto const isDue = [](auto const& child) { return child->m_isActive && child->IsLayoutStale(); };
    for (size_t index = 0; index < m_children.size() && !IsDestroyed(); ++index) // A hook may destroy the tree around it.
    {
        if (isDue(m_children[index]) && !m_children[index]->m_isLayingOut)
            m_children[index]->LayOut();
    }
    // Worked out anew and not just cleared, since hooks may have made a child stale again;
    // LayOutNow then runs another pass.
    m_hasStaleDescendant = std::ranges::any_of(m_children, isDue);
}

}
