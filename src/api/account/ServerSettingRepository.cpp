#include "api/account/ServerSettingRepository.h"

#include "api/Calls.h"
#include "api/account/ServerSettingPacket.h"

namespace Plumvine::Network
{

namespace
{

ServerSettingModel ToModel(ServerSettingPacket const& packet)
{
    return {packet.TicketUseMethod, packet.UseFreeTicket, packet.MaxFreeRentalTicketCount, packet.FreeRentalTicketRefillTime,
        packet.AuthorSettleStandardPoint, packet.AuthorSettleStandardPrice, packet.MinAuthorSettlePoint};
}

}

Task<Result<ServerSettingModel>> NetworkServerSettingRepository::GetServerSetting()
{
    return Fetch<ServerSettingPacket>(Get("/setting"), ToModel);
}

}
