#pragma once

#include "engine/tasks/Task.h"
#include "foundation/enums/AccountEnums.h"
#include "screens/start/login/ProviderVisit.h"
#include "ui/kit/Presenter.h"

namespace Corvelle::UI
{
class UIService;
}

namespace Plumvine
{
class ModelService;
}

namespace Plumvine::Services
{
class AccountService;
}

namespace Plumvine::Screens
{

struct LoginState
{
    bool CanLogin = false;
    bool IsAtServer = false;
    std::string Warning; // A localisation key.

    bool operator==(LoginState const&) const = default;
};

// Runs one sign-in at a time. A refusal is told by the global error dialog.
class LoginScreenPresenter : public Presenter<LoginState>
{
public:
    LoginScreenPresenter(Ref<UIService>, Ref<Services::AccountService>, Ref<ModelService>);

    static SocialType LastLoginMethod();

    // Whether the address and the password of a sign-in are kept, to fill the form next time.
    virtual bool RemembersCredentials() const { return true; }

    void SetEmail(std::string);
    void SetPassword(std::string);

    void LoginEmail() { Run(LoginEmailAsync()); }
    void LoginKakao() { Run(LoginSocial(SocialType::Kakao)); }
    void LoginNaver() { Run(LoginSocial(SocialType::Naver)); }
    void LoginGoogle() { Run(LoginSocial(SocialType::Google)); }
    // No button offers it, and it signs nobody in.
    void LoginApple();

    // After a sign-in all further ones are ignored, until the screen has come back and says so.
    void AllowLoginAgain();
    // A page that is answered later signs nobody in.
    void AbandonProviderPage() { m_providerVisit->Abandon(); }

private:
    enum class Stage
    {
        Idle,
        AtServer,
        SignedIn,
    };

    bool HasError();
    bool HasErrorPassword() const;
    void SetEmailLoginButtonState(bool canLogin);
    void SetErrorMessage(std::string key);

    Task<> LoginEmailAsync();
    Task<> LoginSocial(SocialType);
    void SignUpSocial(SocialType, std::string socialToken);
    auto HoldAtServer();
    void MoveToMain(SocialType);

    Ref<UIService> m_uiService;
    Ref<Services::AccountService> m_accountService;
    Ref<ModelService> m_model;
    Stage m_loggingIn = Stage::Idle;
    Owned<ProviderVisit> m_providerVisit = Make<ProviderVisit>();
};

class OldLoginPresenter final : public LoginScreenPresenter
{
public:
    using LoginScreenPresenter::LoginScreenPresenter;

    bool RemembersCredentials() const override { return false; }
};

}
