/*
 * Describes the JSON reply that lists event banners, each with its image, link, opening time, type
 * and adult flag.
 */
#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/format/DateTime.h"
#include "foundation/enums/ContentEnums.h"

#include <optional>
#include <string>

namespace Plumvine::Network
{

struct EventBannerPacket
{
    std::string ImageUri;
    std::string LinkUri;
    DateTimeOffset OpenedAt;
    /* Empty when the reply names no end, so readers must check it before use. */
    std::optional<DateTimeOffset> ExpiredAt;
    EventBannerType BannerType = EventBannerType::COMMON;
    bool IsAdultOnly = false;

    TRELLIS_DESCRIBE(EventBannerPacket, ImageUri, LinkUri, OpenedAt, ExpiredAt, BannerType, IsAdultOnly)
};

struct EventBannersPacket
{
    List<EventBannerPacket> Banners;

    TRELLIS_DESCRIBE(EventBannersPacket, Banners)
};

}
