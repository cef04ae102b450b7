/*
 * Types text into a field with an InputFieldValidator and compares what is kept. Strategies come
 * from a layout string or are added in code, and each typed character passes through them in
 * order. A strategy can keep, replace or refuse it, and the next one sees the result.
 */
#include "ui/controls/inputs/InputFieldValidator.h"

#include "engine/input/Input.h"
#include "engine/layout/Instantiate.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Touch.h"

#include <gtest/gtest.h>

namespace Corvelle::UI
{

namespace
{

// The strategies go into the layout unescaped, so they must not contain a double quote or other
// characters special to markup.
Ref<InputFieldValidator> ShowField(std::string_view strategies)
{
    auto const layout
        = fmt::format(R"(<InputField with="InputFieldValidator" strategies="{}"><Text field="m_textComponent"/></InputField>)", strategies);
    return Testing::ShowOnCanvas(layout)->FindDown<InputFieldValidator>();
}

// Starts from an empty field and sends the text as typed input, since that is what the validator
// filters. The frame step lets the input arrive before the field is read.
std::string Typed(InputFieldValidator const& validator, std::string text)
{
    auto const field = validator.Node().Find<InputField>();
    field->SetText("");
    field->Focus();
    Input::TypeText(std::move(text));
    Testing::StepFrames();
    return field->GetText();
}

}

TEST(InputFieldValidator, StrategiesOfALayoutKeepOrRefuseEachCharacter)
{
    // A token that is no proper range is taken character by character: a-c-e allows a, c, e and
    // the dash but not b, and the faulty escape allows its own G and 5 but not B. A range that
    // runs backwards allows nothing. The emoji goes with Surrogate because characters are checked
    // as UTF-16 units.
    std::array<std::string, 3> const cases[] = {
        {"", "a 가😀", "a 가😀"},
        {"Allows", "abc", ""},
        {R"(Allows a-c \uAC00-\ud7a3 -)", "acd가ㄱ-", "ac가-"},
        {R"(Allows \u0041-Z)", "@AZ[", "AZ"},
        {R"(Allows \u00G1-\u005A)", "BG5", "G5"},
        {"Allows a-c-e", "abcde-", "ace-"},
        {"Allows z-a", "amz-", ""},
        {"NotAllows .!? 0-9", "a.1?b", "ab"},
        {"NotAllowsCategories Surrogate MathSymbol", "가😀+a", "가a"},
        {"RemoveWhitespace, NotAllows x", "a x\u3000b\u00A0", "ab"},
    };
    for (auto const& [strategies, typed, kept] : cases)
        EXPECT_EQ(Typed(*ShowField(strategies), typed), kept) << strategies;
    // An unknown category fails while the layout is being built, before anything is typed.
    EXPECT_THROW(ShowField("NotAllowsCategories Emoji"), LayoutError);
}

TEST(InputFieldValidator, LaterStrategiesSeeAReplacementAndADisabledValidatorNothing)
{
    auto const validator = ShowField("NotAllows b");
    auto const next = [](std::u16string_view, int, char16_t added) { return static_cast<char16_t>(added + 1); };
    // Put in front of NotAllows b, this turns abc into bcd, of which the b is then refused. The
    // null entry before it must be passed over.
    validator->Strategies().insert(validator->Strategies().begin(), {nullptr, CustomStrategy::Create(validator.Get(), next)});
    EXPECT_EQ(Typed(*validator, "abc"), "cd");
    validator->SetEnabled(false);
    EXPECT_EQ(Typed(*validator, "abc"), "abc");
}

TEST(InputFieldValidator, AWidthLimitReportsBeingReachedAndEachExcess)
{
    auto const validator = ShowField("");
    std::string reports;
    // Syllables count 2 and other characters 1, while the dots add nothing. After 가..나a the width
    // is 5, so 다 would make 7 and is refused, b reaches 6, and c is one too many: exceeded,
    // reached, exceeded.
    validator->Strategies().push_back(LimitWidthStrategy::Create({{"가-힣", 2}, {"가.", -1}}, 6,
        {validator.Get(), [&] { reports += "reached "; }}, {validator.Get(), [&] { reports += "exceeded "; }}));
    EXPECT_EQ(Typed(*validator, "가..나a다bc"), "가..나ab");
    EXPECT_EQ(reports, "exceeded reached exceeded ");
}

}
