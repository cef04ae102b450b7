#include "app/services/EventBannerService.h"

#include "api/novels/EventBannerRepository.h"
#include "app/services/caches/GetOrMake.h"
#include "ui/UIService.h"

#include <algorithm>

namespace Plumvine::Services
{

EventBannerService::EventBannerService(Ref<AccountService> accountService, Ref<Network::IEventBannerRepository> repository)
    : m_accountService(std::move(accountService))
    , m_eventBannerRepository(std::move(repository))
    , m_banners(this, *m_accountService)
{
}

// Their words are part of their pictures, so the texts name the picture for each language.
List<EventBannerModel> EventBannerService::DEFAULT_BANNERS()
{
    auto const picture = [](std::string_view key) { return "asset:" + UIService::GetString(key); };
    return {
        {.ImageUri = picture("HOME_BANNER_OPEN"), .BannerType = EventBannerType::MAIN},
        {.ImageUri = picture("HOME_BANNER_WORKSHOP"), .LinkUri = "/workshop", .BannerType = EventBannerType::MAIN},
        {.ImageUri = picture("HOME_BANNER_CUSTOMIZING"), .LinkUri = "/customizing", .BannerType = EventBannerType::MAIN},
    };
}

Task<Result<List<EventBannerModel>>> EventBannerService::GetEventBanners(EventBannerType type)
{
    auto const kept = m_banners.Current();
    auto const reply = co_await GetOrMake(*kept, type).Read([=, this] { return m_eventBannerRepository->GetEventBanners(type); });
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
