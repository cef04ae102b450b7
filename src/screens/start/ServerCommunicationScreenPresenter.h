#pragma once

#include "core/Result.h"
#include "models/account/ServerSettingModel.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class ContentService;
class FavoriteNovelService;
class ServerSettingService;
class SubscriptionPassService;
class WorkshopService;
}

namespace Plumvine::Screens
{

struct ServerCommunicationScreenState
{
    enum class Phases
    {
        NotFetched,
        Fetching,
        FetchingFailed,
        Fetched,
    };

    Phases Phase = Phases::NotFetched;
    ServerSettingModel ServerSetting; // Once fetched.

    bool operator==(ServerCommunicationScreenState const&) const = default;
};

// Fills the caches that the main screens expect to find filled.
class ServerCommunicationScreenPresenter final : public Presenter<ServerCommunicationScreenState>
{
public:
    ServerCommunicationScreenPresenter(Ref<Services::ContentService>, Ref<Services::ServerSettingService>,
        Ref<Services::FavoriteNovelService>, Ref<Services::WorkshopService>, Ref<Services::SubscriptionPassService>);

    // Does nothing while a fetch runs, and after one has succeeded.
    Task<> Fetch();

private:
    Task<Result<ServerSettingModel>> FetchFirstDataAsync();

    Ref<Services::ContentService> m_contentService;
    Ref<Services::ServerSettingService> m_serverSettingService;
    Ref<Services::FavoriteNovelService> m_favoriteNovelService;
    Ref<Services::WorkshopService> m_workshopService;
    Ref<Services::SubscriptionPassService> m_subscriptionPassService;
};

}
