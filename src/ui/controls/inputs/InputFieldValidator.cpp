#include "ui/controls/inputs/InputFieldValidator.h"

#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(InputFieldValidator);

void InputFieldValidator::OnCreated()
{
    m_inputField = Node().Find<InputField>();
}

void InputFieldValidator::OnEnabled()
{
    m_inputField->AddValidator(this, std::bind_front(&InputFieldValidator::OnValidateInput, this));
}

void InputFieldValidator::OnDisabled()
{
    if (m_inputField)
        m_inputField->RemoveValidators(this);
}

char16_t InputFieldValidator::OnValidateInput(std::u16string_view text, int index, char16_t addedChar) const
{
    for (auto const& strategy : std::vector(m_strategies))
    {
        if (strategy && addedChar != 0)
            addedChar = strategy->OnValidateInput(text, index, addedChar);
    }
    return addedChar;
}

}
