/*
 * Answers the app's settings, the running banners and pictures, and hands a path with a Json value
 * on to Store.Set. RunningBanners filters copies of the stored banners by place and time before it
 * returns them.
 */
#include "server/Routes.h"
#include "server/rules/Pictures.h"

namespace Plumvine::Server
{

namespace
{

struct SetRequest
{
    std::string Path;
    Json Value;

    TRELLIS_DESCRIBE(SetRequest, Path, Value)
};

ServerSettingPacket GetSetting(Call& call)
{
    return call.Store.Settings;
}

// Common banners belong to every place.
EventBannersPacket RunningBanners(Call const& call, std::optional<EventBannerType> place)
{
    std::vector<EventBannerPacket> banners;
    // Taken by value, because ImageUri is rewritten for this call and the stored banner must keep
    // its own.
    for (auto banner : call.Store.Banners)
    {
        auto const isHere = !place || banner.BannerType == *place || banner.BannerType == EventBannerType::COMMON;
        // The start belongs to the running time and the end doesn't: a banner from 10:00 to 12:00
        // shows at 10:00 and is gone at 12:00. Without ExpiredAt it has no end.
        if (!isHere || call.Now < banner.OpenedAt || (banner.ExpiredAt && call.Now >= *banner.ExpiredAt))
            continue;
        banner.ImageUri = Pictures::Address(call, banner.ImageUri);
        banners.push_back(std::move(banner));
    }
    return {banners};
}

Response GetPicture(Call& call)
{
    return Pictures::Serve(call, call.Argument).value_or(Response{.Status = 404});
}

void Set(Call& call, SetRequest const& request)
{
    call.Store.Set(request.Path, request.Value);
}

}

void AddServiceRoutes(Routes& routes)
{
    routes.Add("GET /setting", GetSetting);
    routes.Add("GET /operation/event/banners", [](Call& call) { return RunningBanners(call, std::nullopt); });
    routes.Add("GET /operation/event/banners/main", [](Call& call) { return RunningBanners(call, EventBannerType::MAIN); });
    routes.Add("GET /operation/event/banners/premium", [](Call& call) { return RunningBanners(call, EventBannerType::PREMIUM); });
    routes.Add("GET /pictures/*", GetPicture, {Access::Outside});
    routes.Add("POST /dev/set", Set, {Access::Outside});
}

}
