#include "screens/start/ServerCommunicationScreenPresenter.h"

#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/ServerSettingService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/WorkshopService.h"
#include "engine/base/Log.h"
#include "engine/tasks/Combinators.h"

namespace Plumvine::Screens
{

using namespace Services;
using enum ServerCommunicationScreenState::Phases;

ServerCommunicationScreenPresenter::ServerCommunicationScreenPresenter(Ref<ContentService> content, Ref<ServerSettingService> serverSetting,
    Ref<FavoriteNovelService> favorites, Ref<WorkshopService> workshop, Ref<SubscriptionPassService> passes)
    : m_contentService(std::move(content))
    , m_serverSettingService(std::move(serverSetting))
    , m_favoriteNovelService(std::move(favorites))
    , m_workshopService(std::move(workshop))
    , m_subscriptionPassService(std::move(passes))
{
}

Task<> ServerCommunicationScreenPresenter::Fetch()
{
    if (m_state->Phase == Fetching || m_state->Phase == Fetched)
        co_return;
    m_state.Set({.Phase = Fetching});

    ServerCommunicationScreenState outcome{.Phase = FetchingFailed};
    try
    {
        if (auto const setting = co_await WithCancellation(FetchFirstDataAsync(), m_token); setting.IsOk())
            outcome = {.Phase = Fetched, .ServerSetting = setting.Value()};
    }
    catch (std::exception const& error)
    {
        Log::Error("The first data could not be fetched: {}", error.what());
    }
    m_state.Set(outcome);
}

// One after the other, as the web service sends them anyway: with a silent server, each would wait until its time is up.
Task<Result<ServerSettingModel>> ServerCommunicationScreenPresenter::FetchFirstDataAsync()
{
    constexpr int novelsOfEachList = 20;
    constexpr int workshopNovels = 10;
    if (!(co_await m_contentService->FetchNovels(novelsOfEachList)).IsOk()
        || !(co_await m_favoriteNovelService->FetchFavoriteNovels()).IsOk())
        co_return Error();
    auto const setting = co_await m_serverSettingService->GetServerSetting();
    if (!setting.IsOk() || !(co_await m_workshopService->FetchNovels(workshopNovels)).IsOk())
        co_return Error();

    auto const needsPasses = setting.Value().TicketUseMethod == TicketUseMethod::PremiumPass;
    if (needsPasses && !(co_await m_subscriptionPassService->GetAllSubscriptionPass()).IsOk())
        co_return Error();
    co_return setting;
}

}
