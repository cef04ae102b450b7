/*
 * Keeps the state of the password form and carries out the change. The old password is judged by
 * the server, the new one and its repeat locally, and each result is published through m_state.
 * When the server cannot judge the old password, HasCheckFailed still lets the user confirm, and
 * ChangePasswordAsync then repeats the check before it changes anything. After a success the
 * stored login gets the new password and the state starts afresh.
 */
#include "screens/account/credentials/PasswordChangeScreenPresenter.h"

#include "api/WebServiceHelper.h"
#include "api/account/AccountCalls.h"
#include "app/services/AccountService.h"
#include "screens/start/login/StoredLogin.h"

namespace Plumvine::Screens
{

namespace
{

// After a failed change the new password may hold all the same, when only the reply was lost.
Task<bool> IsPasswordAsync(std::string password)
{
    using namespace Network::WebServiceHelper;
    // An error of whatever kind counts as no, a lost connection included.
    co_return (co_await Quietly([&] { return CallValidatePassword(password); })).IsOk();
}

}

bool PasswordChangeState::CanConfirm() const
{
    // A failed check stands in for a valid old password: Blank with HasCheckFailed set, a Valid
    // new password and a Valid repeat give true.
    return (OldPasswordState == PasswordState::Valid || HasCheckFailed) && NewPasswordState == PasswordState::Valid
        && NewPasswordCheckState == PasswordCheckState::Valid;
}

PasswordChangeScreenPresenter::PasswordChangeScreenPresenter(
    Ref<Services::AccountService> accountService, int minPasswordLength, int maxPasswordLength)
    : m_accountService(std::move(accountService))
    , m_minPasswordLength(minPasswordLength)
    , m_maxPasswordLength(maxPasswordLength)
{
}

void PasswordChangeScreenPresenter::SetOldPassword(std::string password)
{
    m_state.Update(
        [&](auto& next)
        {
            next.OldPassword = std::move(password);
            // The earlier verdict was about other text. Blank is also what allows
            // CheckOldPasswordAsync to ask again.
            next.OldPasswordState = PasswordState::Blank;
            next.HasCheckFailed = false;
        });
}

void PasswordChangeScreenPresenter::SetNewPasswords(std::string password, std::string passwordCheck)
{
    m_state.Update(
        [&](auto& next)
        {
            // Both states are computed before the strings are moved into the state below, as a
            // moved-from string no longer holds the password.
            next.NewPasswordState = UserUtility::GetPasswordState(password, m_minPasswordLength, m_maxPasswordLength);
            next.NewPasswordCheckState = UserUtility::GetPasswordCheckState(password, passwordCheck);
            next.NewPassword = std::move(password);
            next.NewPasswordCheck = std::move(passwordCheck);
        });
}

Task<> PasswordChangeScreenPresenter::CheckOldPasswordAsync()
{
    // Valid and NotMatched already answer for the present text, and an empty one is not worth a
    // request.
    if (m_state->OldPassword.empty() || m_state->OldPasswordState != PasswordState::Blank)
        co_return;
    auto const asked = m_state->OldPassword;
    auto const answer = co_await Network::WebServiceHelper::CallValidatePassword(asked);
    m_token.ThrowIfCancelled();
    // The text was edited during the wait, so the answer no longer concerns it.
    if (m_state->OldPassword != asked)
        co_return;
    // There are three outcomes: success gives Valid, INVALID_PASSWORD gives NotMatched, and
    // another error sets HasCheckFailed and leaves the state Blank.
    auto const isWrong = !answer.IsOk() && answer.Error().Code == ErrorCode::INVALID_PASSWORD;
    m_state.Update(
        [&](auto& next)
        {
            next.HasCheckFailed = !answer.IsOk() && !isWrong;
            if (!next.HasCheckFailed)
                next.OldPasswordState = isWrong ? PasswordState::NotMatched : PasswordState::Valid;
        });
}

Task<bool> PasswordChangeScreenPresenter::ChangePasswordAsync(CancellationToken token)
{
    token.ThrowIfCancelled();
    if (m_state->HasCheckFailed)
    {
        co_await CheckOldPasswordAsync();
        // The repeated check may fail once more or find the password wrong; either way nothing is
        // changed.
        if (m_state->OldPasswordState != PasswordState::Valid)
            co_return false;
    }
    // Copied before the wait, so that the request, the test after a failure and the stored login
    // all use the same password even if the form is edited meanwhile.
    auto const password = m_state->NewPassword;
    auto const account = m_accountService->Account();
    if (!co_await m_accountService->ChangePassword(password, token) && !co_await IsPasswordAsync(password))
        co_return false;
    StoredLogin::ChangePassword(account->Email, password);
    m_state.Set({});
    co_return true;
}

}
