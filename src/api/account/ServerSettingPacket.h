#pragma once

#include "engine/base/Describe.h"
#include "engine/format/DateTime.h"
#include "models/account/ServerSettingModel.h"

namespace Plumvine::Network
{

struct ServerSettingPacket
{
    Plumvine::TicketUseMethod TicketUseMethod = TicketUseMethod::None;
    bool UseFreeTicket = false;
    int MaxFreeRentalTicketCount = 0;
    TimeSpan FreeRentalTicketRefillTime;
    int AuthorSettleStandardPoint = 0;
    int AuthorSettleStandardPrice = 0;
    int MinAuthorSettlePoint = 0;

    TRELLIS_DESCRIBE(ServerSettingPacket, TicketUseMethod, UseFreeTicket, MaxFreeRentalTicketCount, FreeRentalTicketRefillTime,
        AuthorSettleStandardPoint, AuthorSettleStandardPrice, MinAuthorSettlePoint)
};

}
