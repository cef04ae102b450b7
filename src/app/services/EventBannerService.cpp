#include "app/services/EventBannerService.h"

#include <algorithm>

namespace Plumvine::Services
{

EventBannerService::EventBannerService(Ref<AccountService> accountService, Ref<Network::IEventBannerRepository> repository)
    : m_accountService(std::move(accountService))
    , m_eventBannerRepository(std::move(repository))
{
}

List<EventBannerModel> EventBannerService::DEFAULT_BANNERS()
{
    static List<EventBannerModel> const banners{
        {.ImageUri = "asset:EventBanner_Open", .BannerType = EventBannerType::MAIN},
        {.ImageUri = "asset:EventBanner_Workshop", .LinkUri = "/workshop", .BannerType = EventBannerType::MAIN},
        {.ImageUri = "asset:EventBanner_Customizing", .LinkUri = "/customizing", .BannerType = EventBannerType::MAIN},
    };
    return banners;
}

Task<Result<List<EventBannerModel>>> EventBannerService::GetEventBanners(EventBannerType type)
{
    auto const reply = co_await m_eventBannerRepository->GetEventBanners(type);
    if (!reply.IsOk())
        co_return Ok(DEFAULT_BANNERS());

    auto banners = reply.Value().Items();
    std::ranges::copy(DEFAULT_BANNERS(), std::back_inserter(banners));
    std::erase_if(banners,
        [&](EventBannerModel const& banner)
        {
            auto const isOfKind = banner.BannerType == type || banner.BannerType == EventBannerType::COMMON;
            return !isOfKind || (banner.IsAdultOnly && !m_accountService->IsVerifyIdentify());
        });
    co_return Ok(std::move(banners));
}

}
