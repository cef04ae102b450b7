/*
 * Drives the input field widget, the bare field and the error line through typing, focus, taps and
 * time. Text goes into the inner field, and the results are read back from the widget's text, its
 * shown labels, its buttons and the callbacks it ran. The error line is tested alone, with stepped
 * time standing for its timers.
 */
#include "engine/controls/Button.h"
#include "engine/input/Input.h"
#include "screens/common/ComponentUtility.h"
#include "screens/common/inputs/BasicInputFieldWidget.h"
#include "screens/common/inputs/ErrorMessage.h"
#include "screens/common/inputs/UIEvent_InputField.h"
#include "tests/screens/support/Widgets.h"

namespace Plumvine::Screens
{

namespace
{

using namespace Plumvine::Testing;
using Inputs = UIFixture;

TEST_F(Inputs, AFieldCutsByItsKindButCountsAndValidatesWhatWasTyped)
{
    struct Case
    {
        InputContentType Type;
        std::string Typed;
        std::string Kept;
        int Count;
        std::string Validated;
    };
    using enum InputContentType;
    // The limit is 4. In a standard field a Hangul syllable counts 2, so "ab가나" counts 6 and is
    // cut to "ab가"; in a password it counts 1, so four of five syllables stay. The count and the
    // validation use the typed text before the cut, except that blanks alone count as nothing.
    for (auto const& [type, typed, kept, count, validated] : std::vector<Case>{{Standard, "ab가", "ab가", 4, "ab가"},
             {Standard, "ab가나", "ab가", 6, "ab가나"}, {Password, "가나다라마", "가나다라", 5, "가나다라마"},
             {IntegerNumber, "12ab", "12", 4, "12ab"}, {DecimalNumber, "123.5", "123", 5, "123.5"}, {DecimalNumber, "12.", "12.", 3, "12."},
             {IntegerNumber, "-", "", 1, "-"}, {Standard, "  ", "", 0, ""}})
    {
        SCOPED_TRACE(typed);
        std::vector<std::string> heard;
        int overflows = 0;
        auto const widget = ShowWidget<BasicInputFieldWidget>();
        widget->OnSetup(BasicInputFieldWidgetParameter{.InputFieldType = type,
            .CountText = {true, 4},
            .OnValueChanged = [&](auto const& text) { return heard.push_back(text), true; },
            .OnErrorOverFlow = {widget.Get(), [&] { ++overflows; }}});

        widget->Node().FindDown<InputField>()->SetText(typed);

        EXPECT_EQ(widget->CurrentInputText(), kept);
        EXPECT_THAT(heard, testing::ElementsAre(validated));
        // The overflow callback is expected for whatever is dropped, so "12ab" reports it although
        // its length of 4 is within the limit.
        EXPECT_EQ(overflows, kept == validated ? 0 : 1);
        EXPECT_THAT(ShownTexts(widget->Node()), testing::Contains(ComponentUtility::GetString_CountMax(count, 4)));
        EXPECT_EQ(Named(widget->Node(), "clearButton").IsActive(), !kept.empty());
        widget->Node().Destroy();
    }
}

TEST_F(Inputs, TheEndOfEditingMayReplaceTheTextWhichIsThenValidated)
{
    auto const widget = ShowWidget<BasicInputFieldWidget>();
    widget->OnSetup(BasicInputFieldWidgetParameter{.TextButton = {.IsShown = true},
        .OnValueChanged = [](auto const& text) { return text.size() < 4; },
        .OnEndEdit = [](auto const& text) { return text.substr(0, 3); }});
    auto const field = widget->Node().FindDown<InputField>();
    auto const button = Named(widget->Node(), "textButton").Find<Button>();

    field->Focus();
    field->OnText("12345");
    EXPECT_FALSE(button->IsInteractable());
    field->Unfocus();
    EXPECT_EQ(widget->CurrentInputText(), "123");
    EXPECT_TRUE(button->IsInteractable());
}

TEST_F(Inputs, TheFirstTapPutsTheCaretAtTheEndAndLaterOnesWhereTheyFall)
{
    auto const root
        = ShowOnCanvas(R"(<InputField style="field" left="0" top="0" width="600"><Text field="m_textComponent" fill=""/></InputField>)");
    auto const field = root->FindDown<InputField>();
    field->SetText("하루하루");
    UIEvent_InputField::AddEventInputField(*field);

    TapAt(At(2, 56));
    // The caret counts characters, not bytes: the text has 4 syllables but 12 bytes in UTF-8. The
    // same spot, left of the text, gives 4 on the first tap and 0 on the next.
    EXPECT_EQ(field->CaretPosition(), 4);
    StepSeconds(1);
    TapAt(At(2, 56));
    EXPECT_EQ(field->CaretPosition(), 0);
}

TEST_F(Inputs, AMessageGivesWayToNoLowerPriorityAndNoFormerTimer)
{
    auto const line = Instantiate<ErrorMessage>("UI/Widget/ErrorMessage");
    auto const shown = [&] { return line->Node().Opacity() > 0 ? ShownTexts(line->Node()).at(0) : ""; };

    // The second argument is the time in seconds and the third the priority. "wrong" outranks -1,
    // so the repeated message is refused, and the 2 seconds of the first one must not take "wrong"
    // away.
    line->Show("too long", 2, -1);
    line->Show("wrong");
    line->Show("too long", 2, -1);
    StepSeconds(3);
    EXPECT_EQ(shown(), "wrong");

    line->Show("for a while", 2, 5);
    StepSeconds(1.9);
    EXPECT_EQ(shown(), "for a while");
    StepSeconds(0.3);
    EXPECT_EQ(shown(), "");
    // An expired message no longer holds its priority of 5, so even -7 gets through.
    line->Show("lowest", 0, -7);
    EXPECT_EQ(shown(), "lowest");
    line->Show("");
    EXPECT_EQ(shown(), "");
}

}

}
