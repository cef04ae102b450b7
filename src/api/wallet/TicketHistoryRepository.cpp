#include "api/wallet/TicketHistoryRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/wallet/WalletPacketMapper.h"

namespace Plumvine::Network
{

Task<Result<TicketHistoriesModel>> NetworkTicketHistoryRepository::GetTicketHistories(bool usableOnly, int pageIndex)
{
    return Fetch<NovelTicketsPacket>(Get("/user/tickets", NovelTicketsRequest{usableOnly, pageIndex}),
        [](auto const& reply)
        {
            return TicketHistoriesModel{
                ToSharedModels(reply.Items, WalletPacketMapper::ToTicketHistoryModel), reply.PageIdx, !reply.Items.empty()};
        });
}

}
