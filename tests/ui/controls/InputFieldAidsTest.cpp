/*
 * Attaches helper components to input fields through small layouts and checks that they follow the
 * field's text and focus. In the layouts, with names the helpers and field ties a child to the
 * member that uses it. The last test covers a message that hides itself after a while.
 */
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/text/Text.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Touch.h"
#include "ui/controls/AlertMessageContainer.h"
#include "ui/controls/inputs/InputFieldOnOffObejct.h"

#include <gtest/gtest.h>

namespace Corvelle::UI
{

using namespace Testing;

TEST(InputFieldAids, CounterAndClearButtonMirrorTheText)
{
    constexpr auto layout = R"(
        <InputField style="field" width="600" contentType="Password" asteriskChar="*"
                    with="InputFieldCharacterCounter InputFieldPasswordAsteriskSetter">
          <Text field="m_textComponent" style="field-text"/>
          <Text field="m_currentCountText" name="Count" left="0" top="0"/>
          <Include layout="Controls/ClearButton"/>
        </InputField>)";
    auto const field = ShowOnCanvas(layout)->FindDown<InputField>();
    auto const count = field->Node().Child("Count")->Find<Text>();
    auto const clear = field->Node().FindDown<Button>();
    EXPECT_EQ(count->GetText(), "0");
    EXPECT_FALSE(clear->IsInteractable());

    // The helpers must follow even a change made without notice. The count is in UTF-16 units: 가
    // is one and the emoji two, which gives 3 and as many asterisks.
    field->SetTextWithoutNotify("가😀");
    EXPECT_EQ(count->GetText(), "3");
    EXPECT_EQ(field->TextComponent()->GetText(), "***");

    field->Focus();
    // Tapping the button empties the field without taking the focus from it, so typing can go on.
    Tap(clear->Node());
    EXPECT_EQ(count->GetText(), "0");
    EXPECT_FALSE(clear->IsInteractable());
    EXPECT_TRUE(field->IsFocused());
}

TEST(InputFieldAids, HintsGiveWayToTheFocusAndReturnToAnEmptyField)
{
    constexpr auto layout = R"(
        <InputField with="InputFieldPlaceholderFocusHandler LargeInputFieldFocusHandler">
          <Text field="m_textComponent"/>
          <Text field="m_placeholder"/>
          <Node field="m_animator" name="Hint"/>
        </InputField>)";
    auto const field = ShowOnCanvas(layout)->FindDown<InputField>();
    // Waits for the fades to end before reading, so the pairs hold final values: the placeholder's
    // alpha first, then the opacity of the hint.
    auto const opacities = [&]
    {
        StepSeconds(0.3);
        return std::pair(field->Placeholder()->Colour().A, field->Node().Child("Hint")->Opacity());
    };
    field->Focus();
    EXPECT_EQ(opacities(), std::pair(0.0f, 0.0f));
    field->SetText("가");
    field->Unfocus();
    // The two helpers differ here: the placeholder's alpha returns as soon as the focus goes,
    // whatever the text, while the hint waits for an empty field.
    EXPECT_EQ(opacities(), std::pair(1.0f, 0.0f));
    // Emptying the field brings the hint back without any change of focus.
    field->SetText("");
    EXPECT_EQ(opacities(), std::pair(1.0f, 1.0f));
}

TEST(InputFieldAids, ObjectsFollowTheFocusUnlessAConditionRefuses)
{
    constexpr auto layout = R"(
        <InputField with="InputFieldOnOffObejct" OnSeletedObjects="false">
          <Text field="m_textComponent"/>
          <Text field="m_placeholder" colour="#00000080"/>
          <Node field="m_controlObjects" name="Hint"/>
        </InputField>)";
    auto const field = ShowOnCanvas(layout)->FindDown<InputField>();
    // Read before the first focus, as focusing clears the colour. It is half transparent, so
    // restoring it means bringing back this very alpha and not full opacity.
    auto const colour = field->Placeholder()->Colour();
    auto const look = [&] { return std::pair(field->Placeholder()->Colour(), field->Node().Child("Hint")->IsActive()); };
    // Decides only whether the hint returns when the focus goes. The placeholder's colour is
    // restored even when this refuses.
    field->Node().Find<InputFieldOnOffObejct>()->OnDeselectContionAction = [&] { return field->GetText().empty(); };

    for (auto const& [text, hintReturns] : {std::pair("", true), std::pair("가", false)})
    {
        field->Focus();
        EXPECT_EQ(look(), std::pair(Color::Clear(), false));
        field->SetText(text);
        field->Unfocus();
        EXPECT_EQ(look(), std::pair(colour, hintReturns));
    }
}

TEST(AlertMessageContainer, HidesTwoSecondsAfterTheLastMessageThatAsksForIt)
{
    auto const page = ShowOnCanvas(R"(<Node active="false"><Include layout="UI/Widget/AlertMessageContainer"/></Node>)");
    auto const alert = page->FindDown<AlertMessageContainer>();
    // Sent while the page is still inactive and without asking to be hidden, so the message must
    // be there after activation and stay.
    alert->UpdateMessage("제목이 달라요", false);
    alert->Node().Parent()->SetActive(true);
    StepSeconds(3);
    EXPECT_TRUE(alert->Node().IsActive());

    // Stops scaled time, which shows that the two seconds are counted without it.
    Time::SetScale(0);
    alert->UpdateMessage("제목이 달라요", true);
    // At 30 frames a second, 57 frames are 1.9 seconds and 63 are 2.1, so the message must go
    // between the two checks.
    StepFrames(57);
    EXPECT_TRUE(alert->Node().IsActive());
    StepFrames(6);
    EXPECT_FALSE(alert->Node().IsActive());
}

}
