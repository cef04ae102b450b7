/*
 * Records for the JSON of two service replies: the server's settings for tickets and author
 * settlement, and the list of event banners. They hold data alone; the defaults stand for whatever
 * a reply leaves out.
 */
#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/format/DateTime.h"
#include "foundation/enums/ContentEnums.h"
#include "models/account/ServerSettingModel.h"

#include <optional>
#include <string>

namespace Plumvine::Network
{

struct ServerSettingPacket
{
    /* The outer namespace is needed because the member takes the name of its enum type. */
    Plumvine::TicketUseMethod TicketUseMethod = TicketUseMethod::None;
    bool UseFreeTicket = false;
    int MaxFreeRentalTicketCount = 0;
    /* A length of time, not a moment, unlike the DateTimeOffset members of the banners below. */
    TimeSpan FreeRentalTicketRefillTime;
    int AuthorSettleStandardPoint = 0;
    int AuthorSettleStandardPrice = 0;
    int MinAuthorSettlePoint = 0;

    TRELLIS_DESCRIBE(ServerSettingPacket, TicketUseMethod, UseFreeTicket, MaxFreeRentalTicketCount, FreeRentalTicketRefillTime,
        AuthorSettleStandardPoint, AuthorSettleStandardPrice, MinAuthorSettlePoint)
};

struct EventBannerPacket
{
    std::string ImageUri;
    std::string LinkUri;
    DateTimeOffset OpenedAt;
    /* Empty when no end is given, so a reader has to check it first. */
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
