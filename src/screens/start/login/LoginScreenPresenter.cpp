#include "screens/start/login/LoginScreenPresenter.h"

#include "app/services/AccountService.h"
#include "core/ValidatorJs.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/ModelService.h"
#include "foundation/settings/PlayerPrefsKey.h"
#include "screens/start/ServerCommunicationScreenParameter.h"
#include "screens/start/SignUpScreenUIParameter.h"
#include "screens/start/login/LateSignIn.h"
#include "screens/start/login/StoredLogin.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

namespace Key = Const::PlayerPrefsKey::Account;

LoginScreenPresenter::LoginScreenPresenter(Ref<UIService> uiService, Ref<Services::AccountService> accountService, Ref<ModelService> models)
    : m_uiService(std::move(uiService))
    , m_accountService(std::move(accountService))
    , m_model(std::move(models))
{
    // The form starts empty, and what somebody typed into an earlier one must not sign the next person in.
    m_model->UserInput() = {};
}

SocialType LoginScreenPresenter::LastLoginMethod()
{
    return static_cast<SocialType>(Preferences::GetInt(Key::LAST_LOGIN_METHOD));
}

void LoginScreenPresenter::SetEmail(std::string email)
{
    m_model->UserInput().SetEmail(std::move(email));
    SetEmailLoginButtonState(!HasError());
}

void LoginScreenPresenter::SetPassword(std::string password)
{
    m_model->UserInput().SetPassword(std::move(password));
    SetEmailLoginButtonState(!HasError());
}

// An empty field is no reason for a warning.
bool LoginScreenPresenter::HasError()
{
    auto const& email = m_model->UserInput().GetEmail();
    auto const isMalformed = !email.empty() && !ValidatorJs::IsEmail(email);
    SetErrorMessage(isMalformed ? "LOGIN_ERROR_INVALID_EMAIL_FORM" : "");
    return isMalformed || HasErrorPassword();
}

bool LoginScreenPresenter::HasErrorPassword() const
{
    return m_model->UserInput().GetPassword().empty();
}

void LoginScreenPresenter::SetEmailLoginButtonState(bool canLogin)
{
    m_state.Update([&](auto& next) { next.CanLogin = canLogin; });
}

void LoginScreenPresenter::SetErrorMessage(std::string key)
{
    m_state.Update([&](auto& next) { next.Warning = std::move(key); });
}

auto LoginScreenPresenter::HoldAtServer()
{
    m_loggingIn = Stage::AtServer;
    return Finally([this] { m_loggingIn = m_loggingIn == Stage::AtServer ? Stage::Idle : m_loggingIn; });
}

void LoginScreenPresenter::LoginApple()
{
    Log::Info("Login with apple account.");
}

Task<> LoginScreenPresenter::LoginEmailAsync()
{
    if (m_loggingIn != Stage::Idle)
        co_return;
    AbandonProviderPage();
    auto const busy = HoldAtServer();
    auto const atServer = m_state.Hold(&LoginState::IsAtServer);
    auto const form = m_uiService->CurrentScene();
    auto const input = m_model->UserInput();
    auto const code = co_await m_accountService->LoginEmail(input.GetEmail(), input.GetPassword());
    if (code != ErrorCode::OK || !KeepSignIn(*m_uiService, form))
        co_return;

    if (RemembersCredentials())
        StoredLogin::Remember(input.GetEmail(), input.GetPassword());
    MoveToMain(SocialType::Email);
}

Task<> LoginScreenPresenter::LoginSocial(SocialType provider)
{
    if (m_loggingIn != Stage::Idle)
        co_return;
    auto const token = co_await m_providerVisit->AskAsync(provider, m_token);
    if (token.empty())
        co_return;

    auto const busy = HoldAtServer();
    auto const atServer = m_state.Hold(&LoginState::IsAtServer);
    auto const form = m_uiService->CurrentScene();
    auto const code = co_await m_accountService->LoginSocial(provider, token);
    if (code == ErrorCode::OK && KeepSignIn(*m_uiService, form))
        MoveToMain(provider);
    else if (code == ErrorCode::NOT_SIGNED_UP && m_uiService->CurrentScene() == form)
        SignUpSocial(provider, token);
}

void LoginScreenPresenter::SignUpSocial(SocialType provider, std::string socialToken)
{
    m_uiService->ShowSceneUI<SignUpScreen>({{.SocialType = provider, .SocialToken = std::move(socialToken)}});
}

void LoginScreenPresenter::MoveToMain(SocialType method)
{
    m_loggingIn = Stage::SignedIn;
    m_model->UserInput().SetPassword({});
    Preferences::SetInt(Key::LAST_LOGIN_METHOD, static_cast<int>(method));
    Preferences::Save();
    m_uiService->ShowSceneUI<ServerCommunicationScreen>();
}

void LoginScreenPresenter::AllowLoginAgain()
{
    if (m_loggingIn == Stage::SignedIn)
        m_loggingIn = Stage::Idle;
}

}
