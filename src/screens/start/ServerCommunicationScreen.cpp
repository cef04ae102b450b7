#include "screens/start/ServerCommunicationScreen.h"

#include "app/LoginScene.h"
#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/ServerSettingService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "screens/browse/home/MainScreenParameter.h"
#include "screens/start/ServerCommunicationScreenPresenter.h"
#include "screens/start/ServerCommunicationView.h"

namespace Plumvine::Screens
{

using namespace Services;

TRELLIS_COMPONENT(ServerCommunicationScreen);

void ServerCommunicationScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    m_presenter = MakePresenter<ServerCommunicationScreenPresenter>(App::Get<ContentService>(), App::Get<ServerSettingService>(),
        App::Get<FavoriteNovelService>(), App::Get<WorkshopService>(), App::Get<SubscriptionPassService>());
    m_serverCommunication->OnSetup(ServerCommunicationViewParameter{.Text = GetString("LOGIN_TEXT_INDICATOR")});
}

// The fetch starts first, so that a scene that comes back does not hear of its former failure again.
void ServerCommunicationScreen::OnShow()
{
    Run(m_presenter->Fetch());
    m_presenter->State().Values().DistinctUntilChanged().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(CreepAsync(WhileShown()->DestroyToken()));
}

void ServerCommunicationScreen::Render(ServerCommunicationScreenState const& state)
{
    using enum ServerCommunicationScreenState::Phases;
    if (state.Phase == Fetched)
    {
        App::Unregister<ServerSettingModel>();
        App::Register(state.ServerSetting);
        m_serverCommunication->SetProgress(1);
        Run(OpenMainScreenAsync());
    }
    else if (state.Phase == FetchingFailed)
    {
        ShowLoginScene(Service());
    }
}

// The requests report no progress, so the bar moves by the clock and waits short of its end.
Task<> ServerCommunicationScreen::CreepAsync(CancellationToken token)
{
    constexpr float restingPoint = 0.9f;
    while (m_serverCommunication->Progress() < restingPoint)
    {
        m_serverCommunication->SetProgress(std::min(restingPoint, m_serverCommunication->Progress() + Time::Delta() * m_progressPerSecond));
        co_await Frame::Next(token);
    }
}

Task<> ServerCommunicationScreen::OpenMainScreenAsync()
{
    co_await Frame::Next(DestroyToken());
    Service().ShowSceneUI<MainScreen>({}, {.ClearStack = true});
}

}
