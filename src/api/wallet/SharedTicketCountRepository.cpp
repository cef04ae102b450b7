#include "api/wallet/SharedTicketCountRepository.h"

#include "api/Calls.h"
#include "api/wallet/WalletPacketMapper.h"

namespace Plumvine::Network
{

Task<Result<OwnSharedTicketsModel>> NetworkSharedTicketCountRepository::GetOwnSharedTickets()
{
    return Fetch<OwnSharedTicketsPacket>(Get("/user/tickets/general"), WalletPacketMapper::ToOwnSharedTicketsModel);
}

}
