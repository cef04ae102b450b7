/*
 * Runs regular expressions over UTF-8 text, some of it broken, and checks that they match whole
 * characters while offsets count bytes.
 */
#include "engine/text/Pattern.h"

#include <gmock/gmock.h>

using namespace Trellis;

TEST(Pattern, ReplacesByCharactersNotBytes)
{
    struct Case
    {
        std::string Expression, Text, Expected;
    };
    // Empty matches count too: x* in "가x나" matches before 가, at x, before 나 and at the end, which
    // gives "-가--나-".
    for (auto const& [expression, text, expected] : std::vector<Case>{
             {"[^a-z가-힣]", "소설! a😀b", "소설--a-b"},
             {R"([\u00b7\u318d])", "a·bㆍc", "a-b-c"},
             {R"(\w+)", "비가 그친", "- -"},
             {"x*", "가x나", "-가--나-"},
             {"b",
                 "a\xFF"
                 "b",
                 "a\xFF-"},
             {"^$", "", "-"},
             {R"(\Aa\z)", "a\xFF", "a\xFF"},
             {"[^a-z가-힣]", "가\xEA\xB0z", "가--z"},
         })
        EXPECT_EQ(Pattern(expression).Replace(text, "-"), expected) << expression;
}

TEST(Pattern, GivesGroupsAndTheirPlace)
{
    auto const match = Pattern("(은)?(는)(가)?").Find("나는");
    ASSERT_TRUE(match);
    // The offset is in bytes: 나, which stands before the match, takes three.
    EXPECT_EQ(match->Offset, 3u);
    EXPECT_THAT(match->Groups, testing::ElementsAre("는", "", "는", ""));
}

TEST(Pattern, SurvivesLongTextsAndRefusesBrokenExpressions)
{
    EXPECT_TRUE(Pattern("^(a|b)*$").IsMatch(std::string(100'000, 'a')));
    EXPECT_THROW(Pattern("(a"), std::invalid_argument);
}
