#include "engine/controls/Control.h"

#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"

namespace Trellis
{

TRELLIS_COMPONENT(Control);

namespace
{

constexpr float pressSeconds = 0.08f;
constexpr float releaseSeconds = 0.16f;

}

void Control::SetInteractable(bool isInteractable)
{
    if (std::exchange(m_interactable, isInteractable) == isInteractable)
        return;
    if (!isInteractable)
        SetHeld(false);
    ShowState(Node(), ControlState::Disabled, !isInteractable);
}

bool Control::AcceptsInput() const
{
    return !IsDestroyed() && m_interactable && IsActiveAndEnabled() && Node().IsInteractableInHierarchy();
}

bool Control::OwnsState(ControlState state) const
{
    return state == ControlState::Pressed || state == ControlState::Disabled;
}

void Control::OnPointerDown(PointerEvent&)
{
    SetHeld(AcceptsInput());
}

void Control::OnPointerUp(PointerEvent&)
{
    SetHeld(false);
}

void Control::OnEnabled()
{
    if (!m_interactable)
        ShowState(Node(), ControlState::Disabled, true);
}

void Control::OnDisabled()
{
    if (IsDestroyed())
        return;
    SetHeld(false);
    SetPressAmount(0);
}

void Control::SetHeld(bool isHeld)
{
    if (std::exchange(m_isHeld, isHeld) == isHeld)
        return;
    ShowState(Node(), ControlState::Pressed, isHeld);
    if (!m_isFading && m_pressedOpacity != 1)
        Run(FadeAsync());
}

Task<> Control::FadeAsync()
{
    auto const fading = Hold(m_isFading);
    while (m_pressAmount != (m_isHeld ? 1.0f : 0.0f))
    {
        co_await Frame::AfterUpdates(DestroyToken());
        SetPressAmount(Clamp01(m_pressAmount + Time::UnscaledDelta() / (m_isHeld ? pressSeconds : -releaseSeconds)));
    }
}

void Control::SetPressAmount(float amount)
{
    if (std::exchange(m_pressAmount, amount) == amount)
        return;

    // Others may set the object's opacity too, also in the middle of a press: that is then the one to return to.
    if (Node().Opacity() != m_writtenOpacity)
        m_restingOpacity = Node().Opacity();
    m_writtenOpacity = m_restingOpacity * Lerp(1.0f, m_pressedOpacity, amount);
    Node().SetOpacity(m_writtenOpacity);
}

}
