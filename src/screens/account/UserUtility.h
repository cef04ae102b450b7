#pragma once

#include "core/Namespaces.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/AccountEnums.h"

#include <string_view>

namespace Plumvine::Screens
{

TRELLIS_ENUM(PasswordState, int, Blank, InsufficientLength, IncludeNotAllowedCharacters, NotMatched, Valid);
TRELLIS_ENUM(PasswordCheckState, int, Blank, NotMatched, Valid);

// What the account's forms accept. The sign-up has a looser rule for passwords, in ComponentUtility.
namespace UserUtility
{

inline constexpr std::string_view DIGITS = "0123456789";
inline constexpr std::string_view SPECIAL_CHARACTERS = R"(!"#$%&'()*+,-./:;<=>?@[\]^_`{|}~)";
inline constexpr std::string_view ALPHABETS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

bool IsValidEmail(std::string_view email);
// At least one character of each of the three lists, and no others.
bool IsValidPassword(std::string_view password, int minLength, int maxLength);

// Never NotMatched, which only the server can tell.
PasswordState GetPasswordState(std::string_view password, int minLength, int maxLength);
PasswordCheckState GetPasswordCheckState(std::string_view password, std::string_view passwordCheck);
EmailValidationState GetEmailValidationState(std::string_view email, std::string_view currentEmail);
// The task answers whether the address is free.
Task<EmailValidationState> GetEmailValidationStateAsync(Task<Result<bool>> onValidate);

}

}
