#pragma once

#include "engine/format/DateTime.h"
#include "foundation/enums/ContentEnums.h"

#include <optional>
#include <string>

namespace Plumvine
{

struct EventBannerModel
{
    std::string ImageUri;
    std::string LinkUri; // Empty for a banner that leads nowhere.
    DateTimeOffset OpenedAt;
    std::optional<DateTimeOffset> ExpiredAt;
    EventBannerType BannerType = EventBannerType::COMMON;
    bool IsAdultOnly = false;

    static EventBannerModel EMPTY() { return {}; }
    bool operator==(EventBannerModel const&) const = default;
};

}
