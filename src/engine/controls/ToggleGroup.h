#pragma once

#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

#include <vector>

namespace Trellis
{

class Toggle;

// Of the toggles below its object, at most one is on.
class ToggleGroup : public Component
{
public:
    // Whether a click on the toggle that is on switches it off. Code always can.
    bool AllowsSwitchOff() const { return m_allowSwitchOff; }
    void SetAllowSwitchOff(bool isAllowed) { m_allowSwitchOff = isAllowed; }

    std::vector<Ref<Toggle>> Toggles() const;

private:
    bool m_allowSwitchOff = false;

    TRELLIS_DESCRIBE(ToggleGroup, m_allowSwitchOff)
};

}
