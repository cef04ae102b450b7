#pragma once

#include "ui/controls/inputs/InputFieldValidationStrategies.h"

namespace Corvelle::UI
{

// While it is enabled, runs its strategies in order on every character typed into the field on its object.
class InputFieldValidator : public Component
{
public:
    std::vector<std::shared_ptr<InputFieldValidationStrategy>>& Strategies() { return m_strategies; }

    char16_t OnValidateInput(std::u16string_view text, int index, char16_t addedChar) const;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::vector<std::shared_ptr<InputFieldValidationStrategy>> m_strategies;
    Ref<InputField> m_inputField;

    TRELLIS_DESCRIBE(InputFieldValidator, m_strategies)
};

}
