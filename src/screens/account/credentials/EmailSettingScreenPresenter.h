/*
 * Holds the verdicts on an address, a password and its repeat, from which the view draws its
 * warning and button.
 */
#pragma once

#include "screens/account/UserUtility.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class AccountService;
}

namespace Plumvine::Screens
{

struct EmailSettingState
{
    EmailValidationState EmailState = EmailValidationState::Blank;
    // The type is qualified because the member takes its name. Before "::" in the initializer the
    // member is ignored, so the short name works there.
    Screens::PasswordState PasswordState = PasswordState::Blank;
    Screens::PasswordCheckState PasswordCheckState = PasswordCheckState::Blank;

    // An address that was not checked yet passes here; the registration asks for the check.
    bool CanConfirm() const;
};

class EmailSettingScreenPresenter final : public Presenter<EmailSettingState>
{
public:
    explicit EmailSettingScreenPresenter(Ref<Services::AccountService>);

    void SetEmailState(EmailValidationState);
    void SetPasswords(std::string_view password, std::string_view passwordCheck);
    Task<RegisterLoginEmailResult> RegisterLoginEmailAsync(std::string email, std::string password, CancellationToken);

private:
    Ref<Services::AccountService> m_accountService;
};

}
