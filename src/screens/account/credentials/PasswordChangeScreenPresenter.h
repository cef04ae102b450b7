#pragma once

#include "screens/account/UserUtility.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class AccountService;
}

namespace Plumvine::Screens
{

struct PasswordChangeState
{
    std::string OldPassword;
    std::string NewPassword;
    std::string NewPasswordCheck;
    PasswordState OldPasswordState = PasswordState::Blank; // Blank until the server has tested the present text.
    bool HasCheckFailed = false; // The server could not be asked about it, so the confirmation asks again.
    PasswordState NewPasswordState = PasswordState::Blank;
    PasswordCheckState NewPasswordCheckState = PasswordCheckState::Blank;

    bool CanConfirm() const;
};

class PasswordChangeScreenPresenter final : public Presenter<PasswordChangeState>
{
public:
    PasswordChangeScreenPresenter(Ref<Services::AccountService>, int minPasswordLength, int maxPasswordLength);

    int MinPasswordLength() const { return m_minPasswordLength; }
    int MaxPasswordLength() const { return m_maxPasswordLength; }

    void SetOldPassword(std::string);
    void SetNewPasswords(std::string password, std::string passwordCheck);

    Task<> CheckOldPasswordAsync();
    // A success empties the form.
    Task<bool> ChangePasswordAsync(CancellationToken);

private:
    Ref<Services::AccountService> m_accountService;
    int m_minPasswordLength = 0;
    int m_maxPasswordLength = 0;
};

}
