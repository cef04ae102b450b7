#include "engine/controls/InputField.h"
#include "engine/controls/TextCursor.h"
#include "engine/input/Dispatch.h"
#include "engine/layout/Canvas.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

// What keys and pointers do to an input field.
namespace Trellis
{

namespace
{

// Walks over the blanks or the letters that lie next to the index.
int EndOfRun(std::u16string_view text, int index, bool isForward, bool ofBlanks)
{
    while (isForward ? index < std::ssize(text) : index > 0)
    {
        if (IsWhiteSpace(text[isForward ? index : index - 1]) != ofBlanks)
            break;
        index += isForward ? 1 : -1;
    }
    return index;
}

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
        Select(0, End());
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
    if (key.IsRepeat)
        return;
    EndEdit(std::string(m_value));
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
        return isForward ? End() : 0;
    auto const box = layout.Lines()[line].Box;
    auto const edge = isForward ? TextLayoutSettings::unlimited : box.X;
    return layout.IndexAt({staysInLine ? edge : place.X, box.Center().Y});
}

int InputField::StepFromCaret(bool isForward, bool byWord) const
{
    // Steps by word would give away where a password has blanks.
    if (byWord && IsPassword())
        return isForward ? End() : 0;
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
        Select(0, End());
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

}
