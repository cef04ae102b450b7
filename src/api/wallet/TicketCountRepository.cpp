#include "api/wallet/TicketCountRepository.h"

#include "api/Calls.h"
#include "api/wallet/WalletPacketMapper.h"

namespace Plumvine::Network
{

Task<Result<OwnTicketsModel>> NetworkTicketCountRepository::GetOwnTickets(int64_t novelId)
{
    return Fetch<OwnTicketsPacket>(Get("/user/ticket/count", NovelRequest{novelId}), WalletPacketMapper::ToOwnTicketsModel);
}

}
