#include "app/LoginScene.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "screens/start/AutoLoginScreenParameter.h"
#include "screens/start/ServerCommunicationScreenParameter.h"
#include "screens/start/ServerCommunicationView.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

class AutoLoginScreenPresenter final : public Object
{
public:
    explicit AutoLoginScreenPresenter(Ref<Services::AccountService> accountService)
        : m_accountService(std::move(accountService))
    {
    }

    // Ends as cancelled when the presenter is retired meanwhile.
    Task<Result<Unit>> Login() { return WithCancellation(m_accountService->LoginToken(), DestroyToken()); }

private:
    Ref<Services::AccountService> m_accountService;
};

// Signs in with the token of the last run.
class AutoLoginScreen final : public UIScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Task<> LoginAsync();

    Ref<ServerCommunicationView> m_serverCommunication;
    Owned<AutoLoginScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(AutoLoginScreen, m_serverCommunication)
};

TRELLIS_COMPONENT(AutoLoginScreen);

void AutoLoginScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    m_presenter = MakePresenter<AutoLoginScreenPresenter>(App::Get<Services::AccountService>());
    m_serverCommunication->OnSetup(ServerCommunicationViewParameter{.Text = GetString("LOGIN_TEXT_LOGIN_PROGRESS")});
    Run(LoginAsync());
}

Task<> AutoLoginScreen::LoginAsync()
{
    co_await Frame::Next(DestroyToken());
    auto const result = co_await m_presenter->Login();
    if (result.IsOk())
        Service().ShowSceneUI<ServerCommunicationScreen>();
    else
        ShowLoginScene(Service());
}

}
