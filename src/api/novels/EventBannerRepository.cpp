/*
 * Fetches the event banners of one type and turns the reply's packets into models. The type is
 * chosen by the path, not by a query.
 */
#include "api/novels/EventBannerRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/novels/EventBannerPackets.h"

namespace Plumvine::Network
{

namespace
{

// MAIN and PREMIUM have paths of their own; COMMON and any other type add nothing and so ask for
// the base path.
std::string PathEnding(EventBannerType type)
{
    if (type == EventBannerType::MAIN)
        return "/main";
    return type == EventBannerType::PREMIUM ? "/premium" : "";
}

EventBannerModel ToModel(EventBannerPacket const& packet)
{
    return {packet.ImageUri, packet.LinkUri, packet.OpenedAt, packet.ExpiredAt, packet.BannerType, packet.IsAdultOnly};
}

}

Task<Result<List<EventBannerModel>>> NetworkEventBannerRepository::GetEventBanners(EventBannerType type)
{
    return Fetch<EventBannersPacket>(
        Get("/operation/event/banners" + PathEnding(type)), [](auto const& reply) { return ToModels(reply.Banners, ToModel); });
}

}
