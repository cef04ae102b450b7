#pragma once

#include "engine/tasks/Task.h"
#include "screens/start/ServerCommunicationScreenParameter.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

class ServerCommunicationScreenPresenter;
class ServerCommunicationView;
struct ServerCommunicationScreenState;

// Every sign-in ends here. It fetches the first data and opens the main screen, or goes back to the login.
class ServerCommunicationScreen final : public UIScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;

    void Render(ServerCommunicationScreenState const&);
    Task<> CreepAsync(CancellationToken);
    Task<> OpenMainScreenAsync();

    Ref<ServerCommunicationView> m_serverCommunication;
    float m_progressPerSecond = 0.2f;
    Owned<ServerCommunicationScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(ServerCommunicationScreen, m_serverCommunication, m_progressPerSecond)
};

}
