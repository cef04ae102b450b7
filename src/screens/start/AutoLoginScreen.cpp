#include "screens/start/AutoLoginScreen.h"

#include "app/LoginScene.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "screens/start/ServerCommunicationScreenParameter.h"
#include "screens/start/ServerCommunicationView.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(AutoLoginScreen);

void AutoLoginScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    m_serverCommunication->OnSetup(ServerCommunicationViewParameter{.Text = GetString("LOGIN_TEXT_LOGIN_PROGRESS")});
    Run(LoginAsync());
}

Task<> AutoLoginScreen::LoginAsync()
{
    co_await Frame::Next(DestroyToken());
    auto const result = co_await WithCancellation(App::Get<Services::AccountService>()->LoginToken(), DestroyToken());
    if (result.IsOk())
        Service().ShowSceneUI<ServerCommunicationScreen>();
    else
        ShowLoginScene(Service());
}

}
