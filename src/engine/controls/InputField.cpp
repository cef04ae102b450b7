#include "engine/controls/InputField.h"

#include "engine/controls/TextCursor.h"
#include "engine/input/Dispatch.h"
#include "engine/input/Input.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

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

int CharacterStartAt(std::u16string_view text, int index)
{
    index = std::clamp(index, 0, LengthOf(text));
    return index > 0 && index < LengthOf(text) && IsLowSurrogate(text[index]) ? index - 1 : index;
}

// Walks over the blanks or the letters that lie next to the index.
int EndOfRun(std::u16string_view text, int index, bool isForward, bool ofBlanks)
{
    while (isForward ? index < LengthOf(text) : index > 0)
    {
        if (IsWhiteSpace(text[isForward ? index : index - 1]) != ofBlanks)
            break;
        index += isForward ? 1 : -1;
    }
    return index;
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
    m_cursor = m_textComponent->Node().Add<TextCursor>(m_textComponent, m_caretColour, m_caretWidth);
    ApplyLabelSettings();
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
    auto const caret = m_caret == LengthOf(m_units) ? LengthOf(units) : m_caret;
    m_units = std::move(units);
    m_value = ToUtf8(m_units);
    m_anchor = m_caret = CharacterStartAt(m_units, caret);
    if (!std::exchange(m_composition, {}).empty())
        Platform::Get().EndTextInput();
    ShowText();
    TextShown();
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

void InputField::SetCaretWidth(float width)
{
    m_caretWidth = width;
    if (m_cursor)
        m_cursor->SetWidth(width);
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
    SetCaretPosition(LengthOf(m_units));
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
    ShowText();
    TextShown();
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
    std::u16string accepted;
    for (auto const unit : character)
    {
        auto const index = std::min(m_anchor, m_caret);
        accepted
            += m_validators.empty() ? unit : Validate(std::u16string(m_units).insert(index, accepted), index + LengthOf(accepted), unit);
        if (accepted.back() == 0)
            return true;
    }

    auto const [start, end] = std::minmax({m_anchor, m_caret});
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
    ShowText();
    auto const value = ToUtf8(m_units);
    auto const hasChanged = std::exchange(m_value, value) != value;
    TextShown();
    if (hasChanged)
        ValueChanged(value);
}

bool InputField::OnKey(KeyEvent const& key)
{
    if (!m_isFocused)
        return false;
    auto const isLetter = key.Code == Key::A || key.Code == Key::C || key.Code == Key::V || key.Code == Key::X;
    if (isLetter && !key.Control)
        return false;
    // The input method takes a syllable apart by itself.
    if (key.Code == Key::Backspace && !m_composition.empty())
        return true;
    CommitComposition();
    if (IsDestroyed())
        return true;

    if (isLetter)
        OnShortcut(key.Code);
    else if (key.Code == Key::Escape)
        Unfocus();
    else if (key.Code == Key::Enter)
        OnEnter(key);
    else if (key.Code == Key::Tab)
        FocusNeighbour(key.Shift);
    else if (key.Code == Key::Backspace || key.Code == Key::Delete)
        EraseTowards(StepFromCaret(key.Code == Key::Delete, key.Control));
    else if (key.Shift)
        Select(m_anchor, CaretAfter(key));
    else
        SetCaretPosition(CaretAfter(key));
    return true;
}

void InputField::OnShortcut(Key key)
{
    if (key == Key::A)
    {
        Select(0, LengthOf(m_units));
    }
    else if (key == Key::V)
    {
        Type(Platform::Get().Clipboard());
    }
    else if (m_anchor != m_caret && !IsPassword())
    {
        Platform::Get().SetClipboard(SelectedText());
        if (key == Key::X)
            EraseTowards(m_caret);
    }
}

void InputField::OnEnter(KeyEvent const& key)
{
    if (m_lineType == InputLineType::MultiLineNewline && !key.Control)
    {
        Type("\n");
        return;
    }
    Unfocus();
    if (!IsDestroyed())
        Submitted(std::string(m_value));
}

void InputField::FocusNeighbour(bool isBackwards)
{
    auto const canvas = Node().FindUp<Canvas>();
    auto fields = (canvas ? canvas->Node() : Node()).FindAllDown<InputField>();
    std::erase_if(fields, [](auto const& field) { return !field->AcceptsInput() || !Dispatch::TakesTouches(field->Node()); });
    auto const own = static_cast<size_t>(std::ranges::find(fields, Ref<InputField>(this)) - fields.begin());
    if (own < fields.size())
        fields[(own + (isBackwards ? fields.size() - 1 : 1)) % fields.size()]->Focus();
}

int InputField::CaretAfter(KeyEvent const& key) const
{
    auto const isForward = key.Code == Key::Right || key.Code == Key::Down || key.Code == Key::End;
    if (key.Code == Key::Left || key.Code == Key::Right)
    {
        if (m_anchor == m_caret || key.Shift)
            return StepFromCaret(isForward, key.Control);
        return isForward ? std::max(m_anchor, m_caret) : std::min(m_anchor, m_caret);
    }

    auto const& layout = m_textComponent->Layout();
    auto const place = layout.CaretAt(m_caret).Center();
    auto const staysInLine = key.Code == Key::Home || key.Code == Key::End;
    auto const line = layout.LineOf(m_caret) + (staysInLine ? 0 : isForward ? 1 : -1);
    if (key.Control || line < 0 || line >= layout.LineCount())
        return isForward ? LengthOf(m_units) : 0;
    auto const box = layout.Lines()[line].Box;
    auto const edge = isForward ? TextLayoutSettings::unlimited : box.X;
    return layout.IndexAt({staysInLine ? edge : place.X, box.Center().Y});
}

int InputField::StepFromCaret(bool isForward, bool byWord) const
{
    // Steps by word would give away where a password has blanks.
    if (byWord && IsPassword())
        return isForward ? LengthOf(m_units) : 0;
    if (byWord)
        return EndOfRun(m_units, EndOfRun(m_units, m_caret, isForward, true), isForward, false);

    auto const& layout = m_textComponent->Layout();
    auto const index = isForward ? layout.NextIndex(m_caret) : layout.PreviousIndex(m_caret);
    auto const start = CharacterStartAt(m_units, index);
    return isForward && start != index ? index + 1 : start;
}

void InputField::OnPointerDown(PointerEvent& event)
{
    Control::OnPointerDown(event);
    if (m_isFocused)
        SelectAt(event);
}

void InputField::OnPointerClick(PointerEvent& event)
{
    if (m_isFocused)
        return;
    Focus();
    SelectAt(event);
}

// One click places the caret, two take the word, three the whole text.
void InputField::SelectAt(PointerEvent const& event)
{
    CommitComposition();
    if (IsDestroyed() || !m_isFocused)
        return;
    auto const index = m_cursor->IndexAt(event.PressPosition);
    if (event.ClickCount < 2)
        SetCaretPosition(index);
    else if (event.ClickCount == 2 && !IsPassword())
        Select(EndOfRun(m_units, index, false, false), EndOfRun(m_units, index, true, false));
    else
        Select(0, LengthOf(m_units));
}

bool InputField::WantsDrag(PointerEvent const& event) const
{
    return m_isFocused && event.DragAxis() == Axis::Horizontal;
}

void InputField::OnBeginDrag(PointerEvent& event)
{
    OnPointerClick(event);
}

void InputField::OnDrag(PointerEvent& event)
{
    if (m_isFocused)
        Select(m_anchor, m_cursor->IndexAt(event.Position));
}

bool InputField::WantsScroll(PointerEvent const& event) const
{
    return m_isFocused && m_cursor->CanScroll(event.ScrollDelta.Y);
}

void InputField::OnScroll(PointerEvent& event)
{
    m_cursor->Scroll(event.ScrollDelta.Y);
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
