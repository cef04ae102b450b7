/*
 * Connects small helpers to an input field's signals: a character count, a clear button, a mask
 * character and placeholders that follow the focus. Helpers that show the state of the text read
 * it with the open composition included while the user types, and set their first state themselves
 * when created.
 */
#include "ui/controls/inputs/InputFieldAids.h"

#include "engine/controls/Button.h"
#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(InputFieldCharacterCounter);
TRELLIS_COMPONENT(InputFieldClearButton, .Brings = "Button");
TRELLIS_COMPONENT(InputFieldPasswordAsteriskSetter);
TRELLIS_COMPONENT(InputFieldPlaceholderFocusHandler);
TRELLIS_COMPONENT(LargeInputFieldFocusHandler);

void AdoptComposition(InputField& field)
{
    field.SetTextWithoutNotify(field.TextWithComposition());
}

void ClickAtEnter(InputField& field, Ref<Button> button)
{
    field.Submitted.Connect(&field,
        [button = std::move(button)](auto const&)
        {
            // The button is tested at each Enter, since the field may outlive it.
            if (button && !Input::IsSelectedBehindCover())
                button->Click();
        });
}

void InputFieldCharacterCounter::OnCreated()
{
    auto const field = Node().Find<InputField>();
    field->TextShown.Connect(this, [this, field] { OnValueChanged(field->TextWithComposition()); });
    OnValueChanged(field->GetText());
}

void InputFieldCharacterCounter::OnValueChanged(std::string const& text)
{
    // Counts UTF-16 units, so a character outside the basic plane, such as most emoji, counts as
    // two.
    m_currentCountText->SetText(std::to_string(Utf16Length(text)));
}

void InputFieldClearButton::OnCreated()
{
    auto const field = m_inputField ? Ref<InputField>(m_inputField) : Node().FindUp<InputField>();
    auto const button = Node().Find<Button>();
    button->OnClick(this,
        [field]
        {
            AdoptComposition(*field);
            field->SetText("");
        });
    // An open composition already counts as text here, so the button can be pressed before the
    // first syllable is finished.
    field->TextShown.Connect(this, [field, button] { button->SetInteractable(!field->TextWithComposition().empty()); });
    button->SetInteractable(!field->GetText().empty());
}

void InputFieldPasswordAsteriskSetter::SetAsteriskCharacter()
{
    // Only the first UTF-16 unit is used, and at() throws on an empty string, so m_asteriskChar
    // needs at least one character.
    Node().Find<InputField>()->SetMaskCharacter(ToUtf16(m_asteriskChar).at(0));
}

void InputFieldPlaceholderFocusHandler::OnCreated()
{
    auto const field = Node().Find<InputField>();
    field->FocusChanged.Connect(this, [field](bool isFocused) { field->Placeholder()->SetAlpha(isFocused ? 0 : 1); });
}

void LargeInputFieldFocusHandler::OnCreated()
{
    m_inputField = Node().Find<InputField>();
    m_inputField->FocusChanged.Connect(this, [this](bool isFocused) { isFocused ? FadeTo(0) : ShowIfLeftEmpty(); });
    // Covers a text that is emptied while the field lacks the focus; with the focus,
    // ShowIfLeftEmpty does nothing.
    m_inputField->ValueChanged.Connect(this, [this](auto const&) { ShowIfLeftEmpty(); });
}

void LargeInputFieldFocusHandler::ShowIfLeftEmpty()
{
    if (!m_inputField->IsFocused() && m_inputField->GetText().empty())
        FadeTo(1);
}

void LargeInputFieldFocusHandler::FadeTo(float opacity)
{
    constexpr float seconds = 0.16f;
    // Stopping first keeps two fades from writing the opacity in turn. The new one starts at the
    // present value, so a fade broken off at 0.4 goes on from 0.4 without a jump.
    m_fade.Stop();
    Run(m_fade.Play(Tween::Value(m_animator->Opacity(), opacity, seconds, [this](float value) { m_animator->SetOpacity(value); })));
}

}
