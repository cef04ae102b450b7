#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/controls/Switch.h"

// Components that put a control of the gallery into the state that it is to show.
namespace Plumvine
{

class StateSample : public Component
{
    void Start() override { ShowState(Node(), m_shows, true); }

    ControlState m_shows = ControlState::On;

    TRELLIS_DESCRIBE(StateSample, m_shows)
};

TRELLIS_COMPONENT(StateSample);

class SwitchSample : public Component
{
    void Start() override
    {
        auto const control = Node().Find<Switch>();
        auto const button = Node().Find<Button>();
        control->SetOn(m_isOn, false);
        control->SetInteractable(button->IsInteractable(), false);
        button->OnClick(this, [control] { control->SetOn(!control->IsOn()); });
    }

    bool m_isOn = false;

    TRELLIS_DESCRIBE(SwitchSample, m_isOn)
};

TRELLIS_COMPONENT(SwitchSample, .Brings = "Button");

}
