/*
 * Judges form input and returns states that the screens turn into warnings. The password and
 * address checks run locally from the simplest fault to the most specific; the duplicate check
 * waits for an answer its caller has requested. Nothing is stored between calls.
 */
#include "screens/account/UserUtility.h"

#include "core/ValidatorJs.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Screens
{

namespace
{

// One bit for each kind, so that a password's kinds can be collected with OR.
enum CharacterType : unsigned
{
    None = 0,
    Digit = 1,
    SpecialCharacter = 2,
    Alphabet = 4,
    Other = 8,
};

CharacterType TypeOf(char character)
{
    auto const isIn = [character](std::string_view list) { return list.find(character) != std::string_view::npos; };
    if (isIn(UserUtility::DIGITS))
        return Digit;
    if (isIn(UserUtility::SPECIAL_CHARACTERS))
        return SpecialCharacter;
    // A byte outside the three lists, such as a space or part of a non-ASCII character, lands in
    // Other.
    return isIn(UserUtility::ALPHABETS) ? Alphabet : Other;
}

}

bool UserUtility::IsValidEmail(std::string_view email)
{
    return ValidatorJs::IsEmail(email);
}

bool UserUtility::IsValidPassword(std::string_view password, int minLength, int maxLength)
{
    // Length counts UTF-16 units, both limits included, while the loop below goes byte by byte.
    if (auto const length = Utf16Length(password); length < minLength || length > maxLength)
        return false;
    unsigned types = None;
    for (auto const character : password)
        types |= TypeOf(character);
    // "ab1!" gives 4|1|2 = 7 and passes. A space added makes it 15, and "ab1" gives 5; both fail.
    return types == (Digit | SpecialCharacter | Alphabet);
}

PasswordState UserUtility::GetPasswordState(std::string_view password, int minLength, int maxLength)
{
    if (password.empty())
        return PasswordState::Blank;
    // Tested before the characters, so a short text is told about its length first.
    if (Utf16Length(password) < minLength)
        return PasswordState::InsufficientLength;
    return IsValidPassword(password, minLength, maxLength) ? PasswordState::Valid : PasswordState::IncludeNotAllowedCharacters;
}

PasswordCheckState UserUtility::GetPasswordCheckState(std::string_view password, std::string_view passwordCheck)
{
    // An empty repeat is Blank even when the password is empty too, so two empty fields never
    // count as a match.
    if (passwordCheck.empty())
        return PasswordCheckState::Blank;
    return password == passwordCheck ? PasswordCheckState::Valid : PasswordCheckState::NotMatched;
}

EmailValidationState UserUtility::GetEmailValidationState(std::string_view email, std::string_view currentEmail)
{
    if (IsEmptyOrWhiteSpace(email))
        return EmailValidationState::Blank;
    if (!IsValidEmail(email))
        return EmailValidationState::InvalidFormat;
    // The comparison is exact, so a change of letter case counts as a new address.
    return email == currentEmail ? EmailValidationState::NotChanged : EmailValidationState::Valid;
}

Task<EmailValidationState> UserUtility::GetEmailValidationStateAsync(Task<Result<bool>> onValidate)
{
    auto const isFree = co_await onValidate;
    if (!isFree.IsOk())
        co_return EmailValidationState::Valid; // The global dialog has told why, and the address can be checked again.
    // Only a positive answer gives Checked, the state both address forms demand before they send
    // anything.
    co_return isFree.Value() ? EmailValidationState::Checked : EmailValidationState::Duplicated;
}

}
