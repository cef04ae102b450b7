#include "api/wallet/TicketUseHistoryRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/wallet/WalletPacketMapper.h"

namespace Plumvine::Network
{

Task<Result<TicketUseHistoriesModel>> NetworkTicketUseHistoryRepository::GetTicketUseHistories(int pageIndex)
{
    return Fetch<TicketUseHistoriesPacket>(Get("/user/ticket/history", NumberedPageRequest{pageIndex}),
        [](auto const& reply)
        {
            return TicketUseHistoriesModel{
                ToSharedModels(reply.Items, WalletPacketMapper::ToTicketUseHistoryModel), reply.PageIdx, !reply.Items.empty()};
        });
}

}
