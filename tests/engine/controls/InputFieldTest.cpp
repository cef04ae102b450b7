/*
 * Types, taps and drags on a form with two input fields and a button, and checks the text, the
 * caret and the order of events. The fixture focuses the first field and records its changes, ends
 * and submits together with the clicks of the button in m_events. Input is handed over first and
 * takes effect when frames are stepped, which the helpers do after each gesture. Korean syllables
 * and an emoji stand in the texts because lengths count UTF-16 units, of which the emoji has two.
 */
#include "engine/controls/InputField.h"

#include "engine/controls/Button.h"
#include "engine/input/Input.h"
#include "engine/layout/Instantiate.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"
#include "tests/engine/support/Frames.h"

#include <gtest/gtest.h>

namespace Trellis
{

namespace
{

using Strings = std::vector<std::string>;

// Sits on the form around the field and counts the drags that the field lets through. Only
// beginnings count, so the length of a drag does not matter.
class DragCounter : public Component, public IDragHandler
{
public:
    void OnBeginDrag(PointerEvent&) override { ++Count; }
    void OnDrag(PointerEvent&) override {}

    int Count = 0;
};

class InputFieldTest : public testing::Test
{
protected:
    InputFieldTest()
    {
        DefineLayout("Form", R"(
            <Canvas>
              <InputField left="0" top="0" width="300" height="112">
                <Text field="m_placeholder" literal="이름" fill=""/>
                <Text field="m_textComponent" lineHeight="56" fill=""/>
              </InputField>
              <InputField name="Second" left="0" top="200" width="300" height="112"><Text field="m_textComponent" fill=""/></InputField>
              <Button left="0" top="400" width="300" height="112"/>
            </Canvas>)");
        m_form = Instantiate("Form");
        m_field = m_form->FindDown<InputField>();
        m_field->ValueChanged.Connect(m_form.Get(), [this](auto const& text) { m_events.push_back("change " + text); });
        m_field->EndEdit.Connect(m_form.Get(), [this](auto const& text) { m_events.push_back("end " + text); });
        m_field->Submitted.Connect(m_form.Get(), [this](auto const& text) { m_events.push_back("submit " + text); });
        m_form->FindDown<Button>()->OnClick(m_form.Get(), [this] { m_events.emplace_back("click"); });
        Testing::StepSeconds(0.3);
        m_field->Focus();
    }

    // Layouts measure from the top, the pointer from the bottom of a screen 1920 high: a top of 50
    // becomes 1870.
    static Vec2 At(float left, float top) { return {left, 1920 - top}; }

    static void Drag(Vec2 from, Vec2 to)
    {
        Input::PointerDown(from);
        Input::PointerMove(to);
        Input::PointerUp(to);
        Testing::StepFrames();
    }

    static void Tap(Vec2 point) { Drag(point, point); }

    static void Type(std::string text)
    {
        Input::TypeText(std::move(text));
        Testing::StepFrames();
    }

    // The keys are all handed over before any frame is stepped, so they also test that several in
    // one go are handled in order.
    static void Press(std::initializer_list<KeyEvent> keys)
    {
        for (auto const& key : keys)
            Input::PressKey(key);
        Testing::StepFrames();
    }

    Text& Label() const { return *m_field->TextComponent(); }

    Ref<SceneObject> m_form;
    Ref<InputField> m_field;
    Strings m_events;
};

}

TEST_F(InputFieldTest, KeysMoveSelectAndEraseWholeCharacters)
{
    Type("하나 둘😀셋");
    Press({{Key::Left}, {Key::Backspace}});
    EXPECT_EQ(m_field->GetText(), "하나 둘셋");
    // Control, Shift and Right select "하나" without the space after it. Cutting leaves " 둘셋",
    // Delete takes the space, and pasting at the end gives "둘셋하나".
    Press({{Key::Home}, {.Code = Key::Right, .Shift = true, .Control = true}, {.Code = Key::X, .Control = true}, {Key::Delete}, {Key::End},
        {.Code = Key::V, .Control = true}});
    EXPECT_EQ(m_field->GetText(), "둘셋하나");
    Press({{.Code = Key::A, .Control = true}});
    Type("<color=red>a</color>");
    // The tags have to be shown as typed. Were they read as markup, a single letter would be left,
    // far narrower than 300.
    EXPECT_GT(Label().PreferredWidth(), 300);
    EXPECT_FALSE(m_field->Placeholder()->IsEnabled());
}

TEST_F(InputFieldTest, EditingEndsBeforeTheClickAndKeepsTheSyllableBeingComposed)
{
    Type("여");
    Input::Compose("름");
    Testing::StepFrames();
    EXPECT_EQ(Label().GetText(), "여름");
    // The text is "여" already, as the syllable being composed is not part of it yet. Setting it
    // again must neither drop that syllable nor send an event.
    m_field->SetText("여");
    Tap(At(100, 450));
    EXPECT_EQ(m_events, (Strings{"change 여", "change 여름", "end 여름", "click"}));
}

// Either key first takes the composed syllable into the text, as a change of its own. Only then
// comes the line break, or the end and the submit.
TEST_F(InputFieldTest, WhereEnterBreaksTheLineControlEnterSubmits)
{
    m_field->SetLineType(InputLineType::MultiLineNewline);
    Input::Compose("가");
    Press({{Key::Enter}});
    Input::Compose("나");
    Press({{.Code = Key::Enter, .Control = true}});
    EXPECT_EQ(m_events, (Strings{"change 가", "change 가\n", "change 가\n나", "end 가\n나", "submit 가\n나"}));
}

TEST_F(InputFieldTest, AButtonDoesNotMoveAwayUnderThePressThatEndsTheEditing)
{
    m_field->EndEdit.Connect(m_form.Get(), [this](auto const&) { m_form->FindDown<Button>()->Node().SetAnchoredPosition({0, 0}); });
    Input::PointerDown(At(100, 450));
    // The press is held for several frames, time enough for the listener to move the button from
    // under the pointer. The release at the same place still has to click, after the end of the
    // editing.
    Testing::StepFrames(3);
    Input::PointerUp(At(100, 450));
    Testing::StepFrames();
    EXPECT_EQ(m_events, (Strings{"end ", "click"}));
}

// A single line turns the break in "a\nb" into a space. Enter ends and submits but leaves the
// field in use, and its repeat does nothing. Escape gives an end without a submit, and "back" is
// not heard, so the field keeps that key to itself.
TEST_F(InputFieldTest, EnterSubmitsOnceAndGoesOnEscapeOnlyLeavesAndTabMovesOn)
{
    Input::BackKey().Connect(m_form.Get(), [this] { m_events.emplace_back("back"); });
    m_field->SetTextWithoutNotify("a\nb");
    Press({{Key::Enter}, {.Code = Key::Enter, .IsRepeat = true}});
    Press({{Key::Escape}});
    m_field->Focus();
    Press({{Key::Tab}});
    EXPECT_EQ(m_events, (Strings{"end a b", "submit a b", "end a b", "end a b"}));
    EXPECT_TRUE(m_form->Child("Second")->Find<InputField>()->IsFocused());
}

// The second field is the only other one, so with it out of reach the focus stays where it is.
TEST_F(InputFieldTest, TabPassesAFieldThatNoFingerCouldReach)
{
    m_form->Child("Second")->SetReceivesInput(false);
    Press({{Key::Tab}});
    EXPECT_TRUE(m_field->IsFocused());
}

// With a limit of 3, "가나" leaves one unit and the emoji needs two, so typing stops there and "다"
// is not taken either. A limit of 0 means none. Characters of the wrong kind are skipped instead,
// and the rest goes on.
TEST_F(InputFieldTest, LimitAndContentTypeFilterWhatIsTyped)
{
    using enum InputContentType;
    std::tuple<InputContentType, int, std::string, std::string> const cases[] = {
        {Standard, 3, "가나다라", "가나다"},
        {Standard, 3, "가나😀다", "가나"},
        {IntegerNumber, 0, "-1a2.-3", "-123"},
        {DecimalNumber, 4, "1.2.345", "1.23"},
    };
    for (auto const& [type, limit, typed, expected] : cases)
    {
        m_field->SetText("");
        m_field->SetContentType(type);
        m_field->SetCharacterLimit(limit);
        Type(typed);
        EXPECT_EQ(m_field->GetText(), expected);
    }
    // The limit of 4 from the last case still holds: 3 + 2 units are too many, so the whole emoji
    // goes. The content type is still that for decimals, but it filters only typing.
    m_field->SetText("가나다😀");
    EXPECT_EQ(m_field->GetText(), "가나다");
}

// The first validator turns "a" into "b", the second refuses once there are two units. The first
// half of the emoji would fit after "b" but the second would not, so both go and "c" takes the
// place. All of it is one change.
TEST_F(InputFieldTest, ValidatorsChainAndNeverLeaveHalfACharacter)
{
    m_field->AddValidator(m_form.Get(), [](std::u16string_view, int, char16_t added) { return added == u'a' ? u'b' : added; });
    m_field->AddValidator(m_form.Get(), [](std::u16string_view text, int, char16_t added) { return text.size() < 2 ? added : u'\0'; });
    Type("a😀cd");
    EXPECT_EQ(m_events, Strings{"change bc"});
    Press({{.Code = Key::A, .Control = true}});
    // The selection has to be gone before the validators see the text, or its two units would make
    // them refuse "d".
    Type("de");
    EXPECT_EQ(m_field->GetText(), "de");
    m_field->RemoveValidators(m_form.Get());
    Type("a");
    EXPECT_EQ(m_field->GetText(), "dea");
}

// The bar marks a character just typed that a listener takes out again, with the caret right after
// it. For "ab|cd" the caret goes from 3 to 2, still between b and c. In the last case the text
// ends before the old place, so the caret goes to its end at 3.
TEST_F(InputFieldTest, TheCaretStaysBetweenItsLettersWhenAListenerChangesTheText)
{
    std::tuple<std::string, std::string, int> const cases[]
        = {{"ab|cd", "abcd", 2}, {"aa|aa", "aaaa", 2}, {"abcd|", "abcde", 5}, {"|abcd", "abcd", 0}, {"abcd|ef", "abc", 3}};
    for (auto const& [edited, next, caret] : cases)
    {
        m_field->SetTextWithoutNotify(edited);
        m_field->SetCaretPosition(static_cast<int>(edited.find('|')) + 1);
        m_field->SetTextWithoutNotify(next);
        EXPECT_EQ(m_field->CaretPosition(), caret) << edited;
    }
}

// The emoji shows as two dots, one for each unit, yet one Backspace removes both. "ab" is still
// there afterwards, so a cut that may not copy does not erase either.
TEST_F(InputFieldTest, APasswordNeitherShowsNorReachesTheClipboard)
{
    m_field->SetContentType(InputContentType::Password);
    Type("ab😀");
    EXPECT_EQ(Label().GetText(), "●●●●");
    Press({{Key::Backspace}, {.Code = Key::A, .Control = true}, {.Code = Key::C, .Control = true}, {.Code = Key::X, .Control = true}});
    EXPECT_EQ(Platform::Get().Clipboard(), "");
    m_field->SetContentType(InputContentType::Standard);
    EXPECT_EQ(Label().GetText(), "ab");
    EXPECT_EQ(Label().FontSize(), 36);
}

TEST_F(InputFieldTest, TheTextScrollsToKeepTheCaretInView)
{
    auto const caretIsInView = [&]
    {
        auto const caret = Label().Layout().CaretAt(m_field->CaretPosition());
        return Label().Node().LocalRect().Contains(Label().Origin() + caret.Center());
    };
    Type("가나다라마바사아자차카타파하 가나다라마바사아자차카타파하");
    EXPECT_TRUE(caretIsInView());
    m_field->SetLineType(InputLineType::MultiLineNewline);
    EXPECT_TRUE(caretIsInView());
    Press({{Key::Up}, {Key::Up}, {Key::Up}});
    EXPECT_EQ(m_field->CaretPosition(), 6);
    EXPECT_TRUE(caretIsInView());
    // A short text must not keep the scroll of the long one, which would push it out of view.
    m_field->SetText("가");
    EXPECT_EQ(Label().Scroll(), Vec2());
}

// Without the focus, a sideways drag belongs to the surroundings. With it, the same gesture
// selects, here from the end back to behind the first letter. A drag up or down passes through
// even then, which makes the count 2 and not 3.
TEST_F(InputFieldTest, ATapFocusesWhileADragGoesToWhatScrollsAround)
{
    auto const around = m_form->Add<DragCounter>();
    m_field->SetText("가나다라");
    m_field->Unfocus();
    Drag(At(30, 50), At(200, 50));
    EXPECT_FALSE(m_field->IsFocused());
    Tap(At(70, 50));
    EXPECT_EQ(m_field->CaretPosition(), 2);
    Drag(At(200, 50), At(30, 50));
    EXPECT_EQ(m_field->SelectedText(), "나다라");
    Drag(At(30, 20), At(30, 180));
    EXPECT_EQ(around->Count, 2);
}

TEST_F(InputFieldTest, EditingEndsWithTheField)
{
    m_field->SetInteractable(false);
    Testing::StepFrames();
    Tap(At(70, 50));
    EXPECT_FALSE(m_field->IsFocused());

    m_field->SetInteractable(true);
    m_field->Focus();
    // No frame is stepped before the events are compared, so hiding has to end the editing at
    // once.
    m_field->Node().SetActive(false);
    EXPECT_EQ(m_events, (Strings{"end ", "end "}));

    m_field->Node().SetActive(true);
    m_field->Focus();
    // Enter takes in the composed syllable, and the listener destroys the form in the midst of
    // that. The field must then stop: neither an end nor a submit may follow. The events belong to
    // the fixture and outlive the form.
    m_field->ValueChanged.Connect(m_form.Get(), [this](auto const&) { m_form->Destroy(); });
    Input::Compose("가");
    Press({{Key::Enter}});
    EXPECT_EQ(m_events.back(), "change 가");
}

}
