#include "ui/controls/IntStepper.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

#include <limits>

namespace Corvelle::UI
{

TRELLIS_COMPONENT(IntStepper);

int IntStepper::OnDecrement(int value) const
{
    return std::max(value, std::numeric_limits<int>::min() + Step()) - Step();
}

int IntStepper::OnIncrement(int value) const
{
    return std::min(value, std::numeric_limits<int>::max() - Step()) + Step();
}

void IntStepper::UpdateUI()
{
    Stepper::UpdateUI();
    if (m_valueText)
        m_valueText->SetText(std::to_string(Value()));
}

}
