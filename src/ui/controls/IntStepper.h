#pragma once

#include "engine/Controls.h"
#include "ui/controls/Stepper.h"

namespace Corvelle::UI
{

// "Controls/Stepper" is its layout with the value as a label.
class IntStepper : public Stepper<int>
{
public:
    int Step() const { return std::max(m_step, 1); }
    void SetStep(int step) { m_step = step; }

private:
    int OnDecrement(int) const override;
    int OnIncrement(int) const override;
    void UpdateUI() override;

    int m_step = 1;
    OptionalRef<Text> m_valueText;

    TRELLIS_DESCRIBE_DERIVED(IntStepper, Stepper<int>, m_step, m_valueText)
};

}
