/*
 * Fetches one page of the user's ticket history, if wanted with usable tickets alone.
 */
#include "api/repositories/TicketHistoryRepository.h"

#include "api/Calls.h"
#include "api/packets/ToModels.h"
#include "api/packets/WalletPacketMapper.h"

namespace Plumvine::Network
{

Task<Result<TicketHistoriesModel>> NetworkTicketHistoryRepository::GetTicketHistories(bool usableOnly, int pageIndex)
{
    return Fetch<NovelTicketsPacket>(Get("/user/tickets", NovelTicketsRequest{usableOnly, pageIndex}),
        [](auto const& reply)
        {
            // The last value is derived from the page: true when it holds at least one ticket,
            // false when it is empty.
            return TicketHistoriesModel{
                ToSharedModels(reply.Items, WalletPacketMapper::ToTicketHistoryModel), reply.PageIdx, !reply.Items.empty()};
        });
}

}
