#pragma once

#include "engine/tasks/Task.h"
#include "screens/start/AutoLoginScreenParameter.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

class ServerCommunicationView;

// Signs in with the token of the last run.
class AutoLoginScreen final : public UIScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Task<> LoginAsync();

    Ref<ServerCommunicationView> m_serverCommunication;

    TRELLIS_DESCRIBE(AutoLoginScreen, m_serverCommunication)
};

}
