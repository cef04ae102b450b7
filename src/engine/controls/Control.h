#pragma once

#include "engine/base/Describe.h"
#include "engine/controls/ControlState.h"
#include "engine/input/Handlers.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"

namespace Trellis
{

// What can be pressed and disabled. While it is pressed, its whole object fades to pressedOpacity.
class Control : public Component, public IPressHandler
{
public:
    // The control's own setting, which decides its look.
    bool IsInteractable() const { return m_interactable; }
    void SetInteractable(bool);

    // Active, enabled and interactable, and inside no group that is not.
    bool AcceptsInput() const;
    bool IsPressed() const { return m_isHeld && AcceptsInput(); }

    virtual bool OwnsState(ControlState) const;

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;

protected:
    explicit Control(float pressedOpacity = 0.7f)
        : m_pressedOpacity(pressedOpacity)
    {
    }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void SetHeld(bool);
    Task<> FadeAsync();
    void SetPressAmount(float);

    bool m_interactable = true;
    float m_pressedOpacity;

    bool m_isHeld = false;
    bool m_isFading = false;
    float m_pressAmount = 0;
    float m_restingOpacity = 1;
    float m_writtenOpacity = 1;

    TRELLIS_DESCRIBE(Control, m_interactable, m_pressedOpacity)
};

}
