/*
 * Keeps an on or off value, shows it as a state, and switches off the other toggles of its group
 * when it comes on. Both setters store all new values before anything is signalled, so a handler
 * sees the group already settled.
 */
#include "engine/controls/Toggle.h"

#include "engine/controls/ToggleGroup.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"

namespace Trellis
{

TRELLIS_COMPONENT(Toggle);

void Toggle::SetOn(bool isOn)
{
    if (isOn == m_isOn)
        return;
    Store(isOn);

    // Handlers can destroy toggles, this one included, so references are held and checked before
    // each signal.
    Ref<Toggle> const self = this;
    for (auto const& other : SwitchOthersOff())
    {
        if (other)
            other->ValueChanged(false);
    }
    // If a handler has switched this toggle back meanwhile, the outdated value is not signalled.
    if (self && m_isOn == isOn)
        ValueChanged(isOn);
}

void Toggle::SetOnWithoutNotify(bool isOn)
{
    Store(isOn);
    SwitchOthersOff();
}

bool Toggle::OwnsState(ControlState state) const
{
    return state == ControlState::On || Control::OwnsState(state);
}

void Toggle::OnPointerClick(PointerEvent&)
{
    if (!AcceptsInput())
        return;
    auto const group = Node().FindUp<ToggleGroup>();
    if (!m_isOn || !group || group->AllowsSwitchOff())
        SetOn(!m_isOn);
}

void Toggle::OnEnabled()
{
    Control::OnEnabled();
    // Shows the state again without a signal and without touching the group.
    Store(m_isOn);
}

void Toggle::Store(bool isOn)
{
    m_isOn = isOn;
    ShowState(Node(), ControlState::On, isOn);
}

std::vector<Ref<Toggle>> Toggle::SwitchOthersOff()
{
    auto const group = Node().FindUp<ToggleGroup>();
    if (!m_isOn || !group)
        return {};
    auto others = group->Toggles();
    // Just those that were on remain, so SetOn signals real changes alone.
    std::erase_if(others, [this](auto const& other) { return other.Get() == this || !other->IsOn(); });
    for (auto const& other : others)
        other->Store(false);
    return others;
}

}
