/*
 * Links a value, the anchors of the fill and handle, and the pointer. Presses and drags reach
 * SetValue through FollowPointer; SetValue passes the value to SetValueWithoutNotify, which limits
 * it and lays out the two parts, and then signals if the stored value differs.
 */
#include "engine/controls/Slider.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"

namespace Trellis
{

TRELLIS_COMPONENT(Slider);

void Slider::SetValue(float value)
{
    auto const before = m_value;
    SetValueWithoutNotify(value);
    if (m_value != before)
        ValueChanged(m_value);
}

void Slider::SetValueWithoutNotify(float value)
{
    // A value that is not a number becomes the minimum.
    m_value = std::isnan(value) ? m_minValue : std::max(m_minValue, std::min(m_wholeNumbers ? std::round(value) : value, m_maxValue));

    // With a range of 10 to 30, the value 15 gives 0.25. An empty range gives 0 instead of a
    // division by zero.
    auto const share = m_maxValue > m_minValue ? (m_value - m_minValue) / (m_maxValue - m_minValue) : 0;
    m_fill->SetAnchors({0, m_fill->AnchorMin().Y}, {share, m_fill->AnchorMax().Y});
    m_handle->SetAnchors({share, m_handle->AnchorMin().Y}, {share, m_handle->AnchorMax().Y});
}

void Slider::SetRange(float minValue, float maxValue)
{
    m_minValue = minValue;
    m_maxValue = maxValue;
    // Setting the old value again fits it into the new range and moves the handle even if the
    // value stays.
    SetValue(m_value);
}

void Slider::OnPointerDown(PointerEvent& event)
{
    Control::OnPointerDown(event);
    auto const handle = m_handle->WorldRect();
    auto const offset = event.Position.X - handle.Center().X;
    // A press beside the handle has no offset to keep, so the handle moves there at once.
    m_grabOffset = std::abs(offset) <= handle.Width / 2 ? offset : 0;
    if (m_grabOffset == 0)
        FollowPointer(event);
}

void Slider::OnPointerUp(PointerEvent& event)
{
    auto const wasPressed = IsPressed();
    Control::OnPointerUp(event);
    if (wasPressed)
        Released();
}

void Slider::OnPotentialDrag(PointerEvent& event)
{
    event.UsesDragThreshold = false;
}

void Slider::OnDrag(PointerEvent& event)
{
    FollowPointer(event);
}

void Slider::OnCreated()
{
    SetValueWithoutNotify(m_value);
}

void Slider::FollowPointer(PointerEvent const& event)
{
    auto const& track = *m_handle->Parent();
    auto const area = track.LocalRect();
    if (!IsPressed() || area.Width <= 0)
        return;
    // The offset was measured in world units, so it is taken off before the point becomes local to
    // the track.
    auto const x = track.WorldToLocal(event.Position - Vec2{m_grabOffset, 0}).X;
    SetValue(Lerp(m_minValue, m_maxValue, Clamp01((x - area.X) / area.Width)));
}

}
