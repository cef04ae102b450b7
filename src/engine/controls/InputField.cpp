#include "engine/controls/InputField.h"

#include "engine/controls/TextCursor.h"
#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

#include <algorithm>
#include <ranges>

// The text of a field, its focus and its look. InputFieldHandling.cpp has what keys and pointers do to it.
namespace Trellis
{

TRELLIS_COMPONENT(InputField, .Brings = "Image");

namespace
{

constexpr float maskFontSize = 26;
constexpr float maskLetterSpacing = 4;

int LengthOf(std::u16string_view text)
{
    return static_cast<int>(text.size());
}

bool FitsContentType(InputContentType type, std::u16string_view before, char16_t added, std::u16string_view after)
{
    if (type != InputContentType::IntegerNumber && type != InputContentType::DecimalNumber)
        return true;
    if (after.starts_with(u'-'))
        return false;
    if (added == u'.')
        return type == InputContentType::DecimalNumber && before.find(added) == before.npos && after.find(added) == after.npos;
    return added == u'-' ? before.empty() : added >= u'0' && added <= u'9';
}

}

void InputField::OnCreated()
{
    m_cursor = m_textComponent->Node().Add<TextCursor>(m_textComponent, StyleSheet::Colour("caret"), m_caretWidth);
    ApplyLabelSettings();
    Platform::Get().PauseChanged.Connect(this,
        [this](bool isPaused)
        {
            if (isPaused)
                CommitComposition(); // No input method goes on with it after the return.
        });
}

void InputField::OnDisabled()
{
    Control::OnDisabled();
    if (!IsDestroyed())
        Unfocus();
    else if (std::exchange(m_isFocused, false))
        Platform::Get().EndTextInput();
}

void InputField::Update()
{
    if (m_isFocused && !AcceptsInput())
        Unfocus();
}

bool InputField::OwnsState(ControlState state) const
{
    return state == ControlState::Focused || Control::OwnsState(state);
}

void InputField::SetText(std::string_view text)
{
    auto const former = m_value;
    SetTextWithoutNotify(text);
    if (m_value != former)
        ValueChanged(std::string(m_value));
}

void InputField::SetTextWithoutNotify(std::string_view text)
{
    auto units = Normalised(text);
    if (m_characterLimit > 0)
        units.resize(CharacterStartAt(units, m_characterLimit));

    // A binding that writes the same text back must disturb neither the caret nor a syllable that is being composed.
    if (units == m_units)
        return;
    auto const caret = CaretIn(units);
    m_units = std::move(units);
    m_value = ToUtf8(m_units);
    m_anchor = m_caret = CharacterStartAt(m_units, caret);
    if (!std::exchange(m_composition, {}).empty())
        Platform::Get().EndTextInput();
    ShowEdit();
}

// Where the caret goes when the text becomes this one: it stays at the end, or between the same letters when others were taken out or put
// in before it.
int InputField::CaretIn(std::u16string_view next) const
{
    auto const lengthened = LengthOf(next) - End();
    auto const start = std::ranges::mismatch(m_units, next).in1 - m_units.begin();
    auto const sameEnd = std::ranges::mismatch(m_units | std::views::reverse, next | std::views::reverse).in1 - m_units.rbegin();
    auto const isBehindChange = m_caret > start && m_caret >= End() - sameEnd;
    return m_caret == End() || isBehindChange ? m_caret + lengthened : m_caret;
}

void InputField::SetCharacterLimit(int limit)
{
    m_characterLimit = std::max(limit, 0);
    SetText(std::string(m_value));
}

void InputField::SetContentType(InputContentType type)
{
    if (type != m_contentType)
        CommitComposition();
    if (IsDestroyed())
        return;
    m_contentType = type;
    ApplyLabelSettings();
}

void InputField::SetLineType(InputLineType type)
{
    m_lineType = type;
    ApplyLabelSettings();
}

void InputField::SetMaskCharacter(char16_t character)
{
    m_maskCharacter = character;
    ShowText();
}

void InputField::AddValidator(Object* owner, Validator validator)
{
    m_validators.push_back({owner, std::move(validator)});
}

void InputField::RemoveValidators(Object const* owner)
{
    std::erase_if(m_validators, [&](auto const& validator) { return !validator.Owner || validator.Owner.Get() == owner; });
}

void InputField::Focus()
{
    if (AcceptsInput())
        Input::Select(&Node());
}

void InputField::Unfocus()
{
    if (Input::Selected().Get() == &Node())
        Input::Select(nullptr);
    // A field that is being hidden hears no events any more.
    OnDeselect();
}

void InputField::OnSelect()
{
    if (!AcceptsInput() || std::exchange(m_isFocused, true))
        return;
    ShowState(Node(), ControlState::Focused, true);
    SetCaretPosition(End());
    FocusChanged(true);
}

void InputField::OnDeselect()
{
    if (IsDestroyed() || !m_isFocused)
        return;
    CommitComposition();
    if (IsDestroyed() || !std::exchange(m_isFocused, false))
        return;
    Platform::Get().EndTextInput();
    ShowState(Node(), ControlState::Focused, false);
    ShowCaret();
    FocusChanged(false);
    EndEdit(std::string(m_value));
}

void InputField::Select(int anchor, int caret)
{
    m_anchor = CharacterStartAt(m_units, anchor);
    m_caret = CharacterStartAt(m_units, caret);
    ShowCaret();
}

std::string InputField::SelectedText() const
{
    return ToUtf8(std::u16string_view(m_units).substr(std::min(m_anchor, m_caret), std::abs(m_caret - m_anchor)));
}

// Line breaks and tabs that the field cannot hold become blanks, so that pasted words do not run together.
std::u16string InputField::Normalised(std::string_view text) const
{
    auto units = ToUtf16(ReplaceAll(text, "\r\n", "\n"));
    for (auto& unit : units)
    {
        if (unit == u'\r' || unit == u'\n')
            unit = m_lineType == InputLineType::SingleLine ? u' ' : u'\n';
        else if (unit == u'\t')
            unit = u' ';
    }
    std::erase_if(units, [](char16_t unit) { return (unit < u' ' && unit != u'\n') || unit == 0x7F; });
    return units;
}

void InputField::OnText(std::string_view text)
{
    if (!m_isFocused)
        return;
    m_composition.clear();
    Type(text);
}

void InputField::OnComposition(std::string_view text)
{
    if (!m_isFocused)
        return;
    m_composition = ToUtf16(text);
    ShowEdit();
}

// The last syllable of a Korean word is still being composed when its writer moves on; it belongs to the text.
void InputField::CommitComposition()
{
    if (m_composition.empty())
        return;
    Platform::Get().EndTextInput();
    Type(ToUtf8(std::exchange(m_composition, {})));
}

void InputField::Type(std::string_view text)
{
    auto const units = Normalised(text);
    for (size_t end = 0; end < units.size() && !IsDestroyed();)
    {
        auto const start = end;
        NextCodePoint(units, end);
        if (!TryInsert(std::u16string_view(units).substr(start, end - start)))
            break;
    }
    Publish();
}

// False when the field is full. It copies the text for validators alone, so that a long paste does not take quadratic time.
bool InputField::TryInsert(std::u16string_view character)
{
    auto const [start, end] = std::minmax({m_anchor, m_caret});
    std::u16string accepted;
    for (auto const unit : character)
    {
        accepted += m_validators.empty()
            ? unit
            : Validate(std::u16string(m_units).replace(start, end - start, accepted), start + LengthOf(accepted), unit);
        if (accepted.back() == 0)
            return true;
    }

    std::u16string_view const text = m_units;
    if (!FitsContentType(m_contentType, text.substr(0, start), accepted.front(), text.substr(end)))
        return true;
    if (m_characterLimit > 0 && LengthOf(text) - (end - start) + LengthOf(accepted) > m_characterLimit)
        return false;
    m_units.replace(start, end - start, accepted);
    m_anchor = m_caret = start + LengthOf(accepted);
    return true;
}

char16_t InputField::Validate(std::u16string_view text, int index, char16_t unit) const
{
    for (auto const& validator : std::vector(m_validators))
    {
        if (validator.Owner && unit != 0)
            unit = validator.Function(text, index, unit);
    }
    return unit;
}

// A selection is erased as it is.
void InputField::EraseTowards(int index)
{
    auto const other = m_anchor == m_caret ? index : m_anchor;
    m_units.erase(std::min(other, m_caret), std::abs(other - m_caret));
    m_anchor = m_caret = std::min(other, m_caret);
    Publish();
}

void InputField::Publish()
{
    if (IsDestroyed())
        return;
    auto const value = ToUtf8(m_units);
    auto const hasChanged = std::exchange(m_value, value) != value;
    ShowEdit();
    if (hasChanged)
        ValueChanged(value);
}

// An input method sends empty compositions, and some keys change nothing: neither counts as an edit.
void InputField::ShowEdit()
{
    ShowText();
    auto const shown = TextWithComposition();
    if (std::exchange(m_shownText, shown) != shown)
        TextShown();
}

void InputField::ApplyLabelSettings()
{
    auto& label = *m_textComponent;
    label.SetRichText(false);
    label.SetMaxLines(0);
    label.SetWraps(m_lineType != InputLineType::SingleLine);
    if (IsPassword() != m_unmaskedFontSize.has_value())
    {
        auto const size = std::exchange(m_unmaskedFontSize, IsPassword() ? std::optional(label.FontSize()) : std::nullopt);
        label.SetFontSize(size.value_or(maskFontSize));
        label.SetLetterSpacing(IsPassword() ? maskLetterSpacing : 0);
    }
    if (m_cursor)
        m_cursor->SetInputKind(m_contentType == InputContentType::Standard ? TextInputKind::Composed : TextInputKind::Direct);
    ShowText();
}

// A composition shows in the place of the selection that it will replace.
std::u16string InputField::UnitsWithComposition() const
{
    auto units = m_units;
    if (!m_composition.empty())
        units.replace(std::min(m_anchor, m_caret), std::abs(m_caret - m_anchor), m_composition);
    return units;
}

// A syllable beyond the limit shows while it is composed, but will not stay.
std::string InputField::TextWithComposition() const
{
    auto const units = UnitsWithComposition();
    return ToUtf8(m_characterLimit > 0 && LengthOf(units) > m_characterLimit ? m_units : units);
}

void InputField::ShowText()
{
    auto shown = UnitsWithComposition();
    if (IsPassword())
        std::ranges::fill(shown, m_maskCharacter);
    m_textComponent->SetText(ToUtf8(shown));
    if (m_placeholder)
        m_placeholder->SetEnabled(shown.empty());
    ShowCaret();
}

void InputField::ShowCaret()
{
    if (!m_cursor)
        return;
    auto const start = std::min(m_anchor, m_caret);
    if (!m_isFocused)
        m_cursor->Hide();
    else if (m_composition.empty())
        m_cursor->ShowSelection(m_anchor, m_caret);
    else
        m_cursor->ShowComposition(start, start + LengthOf(m_composition));
}

}
