#include "screens/start/login/LoginScreenPresenter.h"

#include "api/social/OAuth2.h"
#include "app/services/AccountService.h"
#include "core/ValidatorJs.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/ModelService.h"
#include "foundation/settings/PlayerPrefsKey.h"
#include "screens/start/ServerCommunicationScreenParameter.h"
#include "screens/start/SignUpScreenUIParameter.h"
#include "screens/start/login/StoredLogin.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

namespace Key = Const::PlayerPrefsKey::Account;

LoginScreenPresenter::LoginScreenPresenter(Ref<UIService> uiService, Ref<Services::AccountService> accountService, Ref<ModelService> models)
    : m_uiService(std::move(uiService))
    , m_accountService(std::move(accountService))
    , m_models(std::move(models))
{
    // The form starts empty, and what somebody typed into an earlier one must not sign the next person in.
    m_models->UserInput() = {};
    Platform::Get().FocusChanged.Connect(this, [this](bool hasFocus) { OnFocusChanged(hasFocus); });
}

SocialType LoginScreenPresenter::LastLoginMethod()
{
    return static_cast<SocialType>(Preferences::GetInt(Key::LAST_LOGIN_METHOD));
}

void LoginScreenPresenter::SetEmail(std::string email)
{
    m_models->UserInput().SetEmail(std::move(email));
    Validate();
}

void LoginScreenPresenter::SetPassword(std::string password)
{
    m_models->UserInput().SetPassword(std::move(password));
    Validate();
}

void LoginScreenPresenter::Validate()
{
    auto const& input = m_models->UserInput();
    if (!input.GetEmail().empty() && !ValidatorJs::IsEmail(input.GetEmail()))
        m_state.Set({.Warning = "LOGIN_ERROR_INVALID_EMAIL_FORM"});
    else
        m_state.Set({.CanLogin = !input.GetPassword().empty()});
}

auto LoginScreenPresenter::HoldAtServer()
{
    m_stage = Stage::AtServer;
    return Finally([this] { m_stage = m_stage == Stage::AtServer ? Stage::Idle : m_stage; });
}

Task<> LoginScreenPresenter::LoginEmail()
{
    // A provider's page may never have opened.
    if (m_stage != Stage::Idle && m_stage != Stage::AtProvider)
        co_return;
    auto const busy = HoldAtServer();
    auto const input = m_models->UserInput();
    if (co_await m_accountService->LoginEmail(input.GetEmail(), input.GetPassword()) != ErrorCode::OK)
        co_return;

    if (RemembersCredentials())
        StoredLogin::Remember(input.GetEmail(), input.GetPassword());
    MoveToMain(SocialType::Email);
}

Task<> LoginScreenPresenter::LoginSocial(SocialType provider)
{
    if (m_stage != Stage::Idle)
        co_return;
    auto const token = co_await AskProviderAsync(provider);
    if (token.empty() || m_stage != Stage::Idle || IsDestroyed())
        co_return;

    auto const busy = HoldAtServer();
    auto const code = co_await m_accountService->LoginSocial(provider, token);
    if (code == ErrorCode::OK)
        MoveToMain(provider);
    else if (code == ErrorCode::NOT_SIGNED_UP)
        m_uiService->ShowSceneUI<SignUpScreen>({{.SocialType = provider, .SocialToken = token}});
}

Task<std::string> LoginScreenPresenter::AskProviderAsync(SocialType provider)
{
    m_stage = Stage::AtProvider;
    Finally const back(
        [this, visit = ++m_providerVisits]
        {
            if (m_stage == Stage::AtProvider && visit == m_providerVisits)
                m_stage = Stage::Idle;
        });
    co_return co_await Network::OAuth2::Android::Login(provider);
}

// A browser does not report that its page was closed. So a user who comes back may try anything, while the page's answer still counts.
void LoginScreenPresenter::OnFocusChanged(bool hasFocus)
{
    if (hasFocus && m_stage == Stage::AtProvider)
        m_stage = Stage::Idle;
}

void LoginScreenPresenter::MoveToMain(SocialType method)
{
    m_stage = Stage::SignedIn;
    m_models->UserInput().SetPassword({});
    Preferences::SetInt(Key::LAST_LOGIN_METHOD, static_cast<int>(method));
    Preferences::Save();
    m_uiService->ShowSceneUI<ServerCommunicationScreen>();
}

void LoginScreenPresenter::AllowLoginAgain()
{
    if (m_stage == Stage::SignedIn)
        m_stage = Stage::Idle;
}

}
