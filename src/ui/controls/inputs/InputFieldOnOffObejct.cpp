/*
 * Reacts to a field's focus in two steps: the placeholder's colour changes each time, then the
 * objects switch if the condition for that direction agrees.
 */
#include "ui/controls/inputs/InputFieldOnOffObejct.h"

#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(InputFieldOnOffObejct);

void InputFieldOnOffObejct::OnCreated()
{
    if (!m_InputField)
        m_InputField = Node().Find<InputField>();
    // Read once, before any focus change can clear it.
    if (auto const& placeholder = m_InputField->Placeholder())
        m_placeholderColour = placeholder->Colour();
    m_InputField->FocusChanged.Connect(this, [this](bool isFocused) { OnFocusChanged(isFocused); });
}

void InputFieldOnOffObejct::OnFocusChanged(bool isFocused)
{
    if (auto const& placeholder = m_InputField->Placeholder())
        placeholder->SetColour(isFocused ? Color::Clear() : m_placeholderColour);
    // An empty condition counts as agreement.
    if (auto const& condition = isFocused ? OnSelectCondtionAction : OnDeselectContionAction; condition && !condition())
        return;
    for (auto const& object : m_controlObjects)
    {
        // With OnSeletedObjects false, gaining the focus gives false and losing it gives true.
        if (object)
            object->SetActive(isFocused == OnSeletedObjects);
    }
}

}
