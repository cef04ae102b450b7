#pragma once

#include "engine/controls/Control.h"
#include "engine/objects/Signal.h"

namespace Trellis
{

// Flips at a click and shows the state On. It belongs to the nearest ToggleGroup above it, if there is one.
class Toggle : public Control, public IClickHandler
{
public:
    bool IsOn() const { return m_isOn; }
    void SetOn(bool);
    void SetOnWithoutNotify(bool);

    bool OwnsState(ControlState) const override;
    void OnPointerClick(PointerEvent&) override;

    // In a group, the toggle that goes off is heard before the one that comes on.
    Signal<bool> ValueChanged;

protected:
    void OnEnabled() override;

private:
    void Store(bool isOn);
    std::vector<Ref<Toggle>> SwitchOthersOff();

    bool m_isOn = false;

    TRELLIS_DESCRIBE(Toggle, m_isOn)
};

}
