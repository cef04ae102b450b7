/*
 * Turns the form's input into one observable state and sends the registration. Passwords and
 * address pass through as arguments; the state keeps just the verdicts on them.
 */
#include "screens/account/credentials/EmailSettingScreenPresenter.h"

#include "app/services/AccountService.h"
#include "foundation/settings/AppSettings.h"

namespace Plumvine::Screens
{

bool EmailSettingState::CanConfirm() const
{
    return (EmailState == EmailValidationState::Valid || EmailState == EmailValidationState::Checked)
        && PasswordState == PasswordState::Valid && PasswordCheckState == PasswordCheckState::Valid;
}

EmailSettingScreenPresenter::EmailSettingScreenPresenter(Ref<Services::AccountService> accountService)
    : m_accountService(std::move(accountService))
{
}

void EmailSettingScreenPresenter::SetEmailState(EmailValidationState state)
{
    m_state.Update([&](auto& next) { next.EmailState = state; });
}

void EmailSettingScreenPresenter::SetPasswords(std::string_view password, std::string_view passwordCheck)
{
    // Both verdicts change in one update, because editing the first password can also break its
    // match with the second.
    m_state.Update(
        [&](auto& next)
        {
            next.PasswordState
                = UserUtility::GetPasswordState(password, AppSettings::PasswordMinLength(), AppSettings::PasswordMaxLength());
            next.PasswordCheckState = UserUtility::GetPasswordCheckState(password, passwordCheck);
        });
}

Task<RegisterLoginEmailResult> EmailSettingScreenPresenter::RegisterLoginEmailAsync(
    std::string email, std::string password, CancellationToken token)
{
    token.ThrowIfCancelled();
    // Refused before any request, so an unchecked address never reaches the server from here.
    if (m_state->EmailState != EmailValidationState::Checked)
        co_return RegisterLoginEmailResult::EmailDuplicationCheckRequired;
    auto const registered = co_await m_accountService->RegisterEmail(std::move(email), std::move(password));
    // A cancel during the wait throws before the state changes, so subscribers are not called for
    // it.
    token.ThrowIfCancelled();
    if (!registered.IsOk())
        co_return registered.Error() ? RegisterLoginEmailResult::DuplicatedEmail : RegisterLoginEmailResult::UnknownError;
    // Everything returns to Blank, which disables confirming and makes a second send ask for a new
    // check.
    m_state.Set({});
    co_return RegisterLoginEmailResult::Ok;
}

}
