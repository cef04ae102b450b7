#include "server/Routes.h"
#include "server/rules/Html.h"
#include "server/rules/Pictures.h"

namespace Plumvine::Server
{

namespace
{

constexpr auto help = R"(<dl>
<dt>대사 쓰기</dt><dd>말할 캐릭터를 고르고 아래 칸에 대사를 적으세요. 캐릭터 없이 적으면 내레이션이 돼요.</dd>
<dt>장면 바꾸기</dt><dd>배경과 음악, 효과를 고르거나 삽화를 넣을 수 있어요.</dd>
<dt>순서 바꾸기</dt><dd>줄을 길게 눌러 원하는 자리로 옮기세요. 첫 배경은 늘 맨 위에 있어요.</dd>
<dt>공개하기</dt><dd>저장한 회차를 작품 화면에서 공개하면 독자가 읽을 수 있어요.</dd>
</dl>)";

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
    for (auto banner : call.Store.Banners)
    {
        auto const isHere = !place || banner.BannerType == *place || banner.BannerType == EventBannerType::COMMON;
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
    routes.Add("GET /help", [](Call&) { return HtmlPage("도움말", help); }, {Access::Outside});
    routes.Add("GET /pictures/*", GetPicture, {Access::Outside});
    routes.Add("POST /dev/set", Set, {Access::Outside});
}

}
