/*
 * Checks how typed passwords and addresses are classed, up to the exact bounds and with letter
 * case counted.
 */
#include "screens/account/UserUtility.h"

#include <gtest/gtest.h>

namespace Plumvine::Screens
{

TEST(UserUtility, APasswordNeedsADigitASymbolAndALetterAndNothingElse)
{
    using enum PasswordState;
    // The limits 8 and 16 are inclusive: 7 characters are too short, 16 pass, and 17 get the state
    // for characters that are not allowed. Length counts characters, not bytes, since the seven
    // Korean letters take 21 bytes in UTF-8 and are still too short.
    for (auto const& [password, state] : std::initializer_list<std::pair<std::string, PasswordState>>{
             {"", Blank},
             {"a1!a1!a", InsufficientLength},
             {"가나다라마바사", InsufficientLength},
             {"a1!a1!a1", Valid},
             {"under_score1", Valid},
             {"back\\slash1", Valid},
             {"a1!a1!a1!a1!a1!a", Valid},
             {"a1!a1!a1!a1!a1!a1", IncludeNotAllowedCharacters},
             {"letters123", IncludeNotAllowedCharacters},
             {"letters!!!", IncludeNotAllowedCharacters},
             {"12345678!", IncludeNotAllowedCharacters},
             {"a1! a1!a1", IncludeNotAllowedCharacters},
             {"a1!a1!a1é", IncludeNotAllowedCharacters},
         })
        EXPECT_EQ(UserUtility::GetPasswordState(password, 8, 16), state) << password;
}

TEST(UserUtility, LetterCaseMakesAnotherAddressAndAnotherPassword)
{
    using enum EmailValidationState;
    // A change of case alone makes a new address, not an unchanged one.
    for (auto const& [email, state] : std::initializer_list<std::pair<std::string, EmailValidationState>>{
             {" ", Blank}, {"haru", InvalidFormat}, {"haru@example.com", NotChanged}, {"Haru@example.com", Valid}})
        EXPECT_EQ(UserUtility::GetEmailValidationState(email, "haru@example.com"), state) << email;
    EXPECT_EQ(UserUtility::GetPasswordCheckState("plum-vine1", "Plum-vine1"), PasswordCheckState::NotMatched);
    // Two empty texts are equal, yet count as blank and not as a match.
    EXPECT_EQ(UserUtility::GetPasswordCheckState("", ""), PasswordCheckState::Blank);
}

}
