/*
 * Picks the localized warning for a form state, with one overload for each kind of state. The
 * password warnings also carry the minimum length from AppSettings. A state without a warning
 * gives an empty string, which the password screen reads as nothing to show.
 */
#include "screens/account/credentials/FormWarnings.h"

#include "foundation/settings/AppSettings.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

std::string WarningOf(EmailValidationState state)
{
    switch (state)
    {
    case EmailValidationState::InvalidFormat: return UIService::GetString("LOGIN_ERROR_INVALID_EMAIL_FORM");
    case EmailValidationState::NotChanged: return UIService::GetString("USER_ERROR_EMAIL_NOT_CHANGED");
    case EmailValidationState::Duplicated: return UIService::GetString("REGISTER_ERROR_DUPLICATED_EMAIL");
    // Valid and Checked end here too, so an address that passes raises no text.
    default: return {};
    }
}

std::string WarningOf(PasswordState state)
{
    auto const minLength = AppSettings::PasswordMinLength();
    switch (state)
    {
    case PasswordState::InsufficientLength: return UIService::GetString("LOGIN_ERROR_PASSWORD_REQUIRED_LENGTH", minLength);
    case PasswordState::IncludeNotAllowedCharacters: return UIService::GetString("LOGIN_ERROR_INVALID_PASSWORD_FORM", minLength);
    case PasswordState::NotMatched: return UIService::GetString("USER_ERROR_INVALID_OLD_PASSWORD");
    default: return {};
    }
}

std::string WarningOf(PasswordCheckState state)
{
    // Blank counts as no mismatch, so a repeat field not yet judged stays without a warning.
    return state == PasswordCheckState::NotMatched ? UIService::GetString("REGISTER_ERROR_PASSWORD_NOT_SAME") : "";
}

}
