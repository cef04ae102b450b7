/*
 * Fetches the user's own shared tickets and hands the reply to the wallet mapper for its model.
 */
#include "api/repositories/SharedTicketCountRepository.h"

#include "api/Calls.h"
#include "api/packets/WalletPacketMapper.h"

namespace Plumvine::Network
{

Task<Result<OwnSharedTicketsModel>> NetworkSharedTicketCountRepository::GetOwnSharedTickets()
{
    return Fetch<OwnSharedTicketsPacket>(Get("/user/tickets/general"), WalletPacketMapper::ToOwnSharedTicketsModel);
}

}
