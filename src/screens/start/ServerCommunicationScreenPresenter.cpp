#include "screens/start/ServerCommunicationScreenPresenter.h"

#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/ServerSettingService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/WorkshopService.h"
#include "core/WhenAllOk.h"
#include "engine/base/Log.h"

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

Task<Result<ServerSettingModel>> ServerCommunicationScreenPresenter::FetchFirstDataAsync()
{
    constexpr int novelsOfEachList = 20;
    constexpr int workshopNovels = 10;
    auto const fetched = co_await WhenAllOk(m_contentService->FetchNovels(novelsOfEachList), m_favoriteNovelService->FetchFavoriteNovels(),
        m_serverSettingService->GetServerSetting(), m_workshopService->FetchNovels(workshopNovels));
    m_token.ThrowIfCancelled();
    if (!fetched)
        co_return Error();

    auto const& setting = std::get<ServerSettingModel>(*fetched);
    auto const needsPasses = setting.TicketUseMethod == TicketUseMethod::PremiumPass;
    if (needsPasses && !(co_await m_subscriptionPassService->GetAllSubscriptionPass()).IsOk())
        co_return Error();
    co_return Ok(setting);
}

}
