#pragma once

#include "api/Repositories.h"
#include "app/services/caches/Held.h"
#include "app/services/caches/PerAccount.h"
#include "core/List.h"
#include "models/novels/EventBannerModel.h"

#include <map>

namespace Plumvine::Services
{

class EventBannerService final : public Object
{
public:
    EventBannerService(Ref<AccountService>, Ref<Network::IEventBannerRepository>);

    static List<EventBannerModel> DEFAULT_BANNERS();

    // Never fails: when the server does, the built-in banners stand in.
    Task<Result<List<EventBannerModel>>> GetEventBanners(EventBannerType);

private:
    using Banners = std::map<EventBannerType, Owned<Held<List<EventBannerModel>>>>;

    Ref<AccountService> m_accountService;
    Ref<Network::IEventBannerRepository> m_eventBannerRepository;
    PerAccount<Banners> m_banners;
};

}
