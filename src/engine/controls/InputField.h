#pragma once

#include "engine/controls/Control.h"
#include "engine/objects/Signal.h"

#include <string>
#include <string_view>

namespace Trellis
{

class Text;
class TextCursor;

TRELLIS_ENUM(InputContentType, int, Standard = 0, IntegerNumber = 2, DecimalNumber = 3, Password = 7);

// Both kinds with several lines wrap. They differ in what Enter does.
TRELLIS_ENUM(InputLineType, int, SingleLine, MultiLineSubmit, MultiLineNewline);

// A text that the user edits. It shows in the label m_textComponent and scrolls inside that label's rectangle:
//     <InputField style="field" characterLimit="20">
//       <Text field="m_placeholder" text="LOGIN_TEXT_EMAIL" style="body muted" left="32" right="32" top="0" bottom="0"/>
//       <Text field="m_textComponent" style="body white" left="32" right="32" top="0" bottom="0"/>
//     </InputField>
// A tap gives it the focus. Until then, and for all vertical drags, a scroll view around it gets the drag. Limits and positions count
// UTF-16 units.
class InputField : public Control,
                   public IClickHandler,
                   public IDragHandler,
                   public IScrollHandler,
                   public ISelectHandler,
                   public IKeyHandler
{
public:
    // Gets each typed or pasted unit with the text that will be around it and the place, and returns the unit to insert, or 0 for none. A
    // character of two units goes in whole or not at all.
    using Validator = std::function<char16_t(std::u16string_view text, int index, char16_t added)>;

    InputField()
        : Control(1)
    {
    }

    std::string const& GetText() const { return m_value; }
    // As its writer sees it: the last syllable of a Korean word is no part of the text until they move on.
    std::string TextWithComposition() const;
    // The limit and the line type hold for a text from code as well; validators and the content type do not.
    void SetText(std::string_view);
    void SetTextWithoutNotify(std::string_view);

    int CharacterLimit() const { return m_characterLimit; }
    void SetCharacterLimit(int); // 0 for none.
    void SetContentType(InputContentType);
    void SetLineType(InputLineType);
    void SetMaskCharacter(char16_t);

    // Validators run in order of addition, each on the result of the one before.
    void AddValidator(Object* owner, Validator);
    void RemoveValidators(Object const* owner);

    Ref<Text> const& TextComponent() const { return m_textComponent; }
    Ref<Text> const& Placeholder() const { return m_placeholder; }

    bool IsFocused() const { return m_isFocused; }
    // Starts editing with the caret at the end.
    void Focus();
    void Unfocus();

    int CaretPosition() const { return m_caret; }
    int Anchor() const { return m_anchor; } // The other end of the selection, or the caret's position.
    void SetCaretPosition(int index) { Select(index, index); }
    void Select(int anchor, int caret);
    std::string SelectedText() const;

    Signal<std::string const&> ValueChanged;
    // TextWithComposition has changed, be it by a set without notification: for counters and buttons that only mirror the text.
    Signal<> TextShown;
    Signal<bool> FocusChanged;
    // Whenever the focus goes, so before the click on whatever took it away, and before Submitted. Escape ends editing too, and keeps the
    // text.
    Signal<std::string const&> EndEdit;
    // Enter, Control+Enter where Enter breaks the line, or the done key of a soft keyboard; once for a key that is held. The field keeps
    // the focus, so that its writer can go on: whoever has no more use for it calls Unfocus.
    Signal<std::string const&> Submitted;

    bool OwnsState(ControlState) const override;
    void OnPointerDown(PointerEvent&) override;
    void OnPointerClick(PointerEvent&) override;
    bool WantsDrag(PointerEvent const&) const override;
    void OnBeginDrag(PointerEvent&) override;
    void OnDrag(PointerEvent&) override;
    bool WantsScroll(PointerEvent const&) const override;
    void OnScroll(PointerEvent&) override;
    void OnSelect() override;
    void OnDeselect() override;
    bool OnKey(KeyEvent const&) override;
    void OnText(std::string_view) override;
    void OnComposition(std::string_view) override;

protected:
    void OnCreated() override;
    void OnDisabled() override;
    void Update() override;

private:
    struct OwnedValidator
    {
        Ref<Object> Owner;
        Validator Function;
    };

    bool IsPassword() const { return m_contentType == InputContentType::Password; }
    std::u16string UnitsWithComposition() const;
    int End() const { return static_cast<int>(m_units.size()); }
    std::u16string Normalised(std::string_view) const;
    int CaretIn(std::u16string_view next) const;
    void Type(std::string_view);
    bool TryInsert(std::u16string_view character);
    char16_t Validate(std::u16string_view text, int index, char16_t) const;
    void EraseTowards(int index);
    void CommitComposition();
    void Publish();
    void ShowEdit();

    void OnShortcut(Key);
    void OnEnter(KeyEvent const&);
    void FocusNeighbour(bool isBackwards);
    int CaretAfter(KeyEvent const&) const;
    int StepFromCaret(bool isForward, bool byWord) const;
    void SelectAt(PointerEvent const&);

    void ApplyLabelSettings();
    void ShowText();
    void ShowCaret();

    Ref<Text> m_textComponent;
    OptionalRef<Text> m_placeholder;
    int m_characterLimit = 0;
    InputContentType m_contentType = InputContentType::Standard;
    InputLineType m_lineType = InputLineType::SingleLine;
    float m_caretWidth = 4;

    std::u16string m_units;
    std::string m_value; // The units as listeners have last heard them.
    int m_anchor = 0;
    int m_caret = 0;
    char16_t m_maskCharacter = u'●';
    std::optional<float> m_unmaskedFontSize;
    bool m_isFocused = false;
    std::vector<OwnedValidator> m_validators;
    Ref<TextCursor> m_cursor;

    std::u16string m_composition;
    std::string m_shownText; // As TextShown last told of it.

    TRELLIS_DESCRIBE_DERIVED(InputField, Control, m_textComponent, m_placeholder, m_characterLimit, m_contentType, m_lineType, m_caretWidth)
};

}
