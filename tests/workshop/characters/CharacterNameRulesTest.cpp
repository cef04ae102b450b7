/*
 * Checks how typed text is cut to its allowed beginning, with a warning, and which pairs of name
 * and nickname may be confirmed.
 */
#include "workshop/characters/edit/CharacterNameRules.h"

#include <gtest/gtest.h>

namespace Plumvine::Workshop::CharacterNameRules
{

TEST(CharacterNameRules, KeepTheAllowedStartOfATypedText)
{
    using enum Warning;
    // Reading stops at the first refused character: a<b>cd keeps a, which is too short. The limit
    // is 8, and a text that just fills it is warned although nothing is cut.
    for (auto const& [typed, accepted] : std::initializer_list<std::pair<std::string, Accepted>>{
             {"  ", {"", None}},
             {"!", {"", None}},
             {"가", {"가", TooShort}},
             {"ab!!", {"ab", None}},
             {"a<b>cd", {"a", TooShort}},
             {"서윤😀", {"서윤", None}},
             {"서·", {"서·", None}},
             {"서·윤", {"서·", None}},
             {"R2 D+", {"R2 D+", None}},
             {"일이삼사오육칠", {"일이삼사오육칠", None}},
             {"일이삼사오육칠팔", {"일이삼사오육칠팔", LimitReached}},
             {std::string(1'000'000, 'a') + "!", {"aaaaaaaa", LimitReached}},
         })
    {
        EXPECT_EQ(Accept(typed), accepted) << accepted.Text;
    }
}

// An empty nickname passes, but one of 1 or 9 characters does not.
TEST(CharacterNameRules, NeedANameButNoNickname)
{
    EXPECT_TRUE(CanConfirm({"서윤", ""}));
    EXPECT_TRUE(CanConfirm({"일이삼사오육칠팔", "손님"}));
    EXPECT_FALSE(CanConfirm({"", "손님"}));
    EXPECT_FALSE(CanConfirm({"서", ""}));
    EXPECT_FALSE(CanConfirm({"서윤", "손"}));
    EXPECT_FALSE(CanConfirm({"서윤", "일이삼사오육칠팔구"}));
}

}
