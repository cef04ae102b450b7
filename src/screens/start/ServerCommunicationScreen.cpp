#include "app/LoginScene.h"
#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/ReadingPlace.h"
#include "app/services/ServerSettingService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "screens/browse/home/MainScreenParameter.h"
#include "screens/start/ServerCommunicationScreenParameter.h"
#include "screens/start/ServerCommunicationScreenPresenter.h"
#include "screens/start/ServerCommunicationView.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

using namespace Services;
using enum ServerCommunicationScreenState::Phases;

// Every sign-in ends here. It fetches the first data and opens the main screen, or goes back to the login.
class ServerCommunicationScreen final : public UIScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;

    void Render(ServerCommunicationScreenState const&);
    Task<> CreepAsync(CancellationToken);
    Task<> FetchAndMoveOnAsync();

    Ref<ServerCommunicationView> m_serverCommunication;
    float m_progressPerSecond = 0.2f;
    Owned<ServerCommunicationScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(ServerCommunicationScreen, m_serverCommunication, m_progressPerSecond)
};

TRELLIS_COMPONENT(ServerCommunicationScreen);

void ServerCommunicationScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    m_presenter = MakePresenter<ServerCommunicationScreenPresenter>(App::Get<ContentService>(), App::Get<ServerSettingService>(),
        App::Get<FavoriteNovelService>(), App::Get<WorkshopService>(), App::Get<SubscriptionPassService>());
    m_serverCommunication->OnSetup(ServerCommunicationViewParameter{.Text = GetString("LOGIN_TEXT_INDICATOR")});
}

void ServerCommunicationScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(CreepAsync(WhileShown()->DestroyToken()));
    Run(FetchAndMoveOnAsync());
}

void ServerCommunicationScreen::Render(ServerCommunicationScreenState const& state)
{
    if (state.Phase == Fetched)
        m_serverCommunication->SetProgress(1);
}

// The requests report no progress, so the bar moves by the clock and waits short of its end, with a wheel when that takes long.
Task<> ServerCommunicationScreen::CreepAsync(CancellationToken token)
{
    constexpr float restingPoint = 0.9f;
    while (m_serverCommunication->Progress() < restingPoint)
    {
        m_serverCommunication->SetProgress(std::min(restingPoint, m_serverCommunication->Progress() + Time::Delta() * m_progressPerSecond));
        co_await Frame::Next(token);
    }
    SetBusy(true);
}

// The reading place comes first, so that the lists know it.
Task<> ServerCommunicationScreen::FetchAndMoveOnAsync()
{
    co_await App::Get<ReadingPlace>()->SendAsync();
    co_await m_presenter->Fetch();
    // An expired sign-in may have led away meanwhile.
    if (Service().CurrentScene().Get() != this)
        co_return;

    auto const state = m_presenter->State().Value();
    if (state.Phase == FetchingFailed)
    {
        ShowLoginScene(Service(), {.Replace = true}); // What this scene still waits for must not hold up the next sign-in.
    }
    else if (state.Phase == Fetched)
    {
        App::Unregister<ServerSettingModel>();
        App::Register(state.ServerSetting);
        co_await Frame::Next(DestroyToken());
        Service().ShowSceneUI<MainScreen>({}, {.ClearStack = true});
    }
}

}
