#include "api/wallet/SharedTicketHistoryRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/wallet/WalletPacketMapper.h"

namespace Plumvine::Network
{

namespace
{

SharedTicketHistoriesModel ToPage(SharedTicketHistoriesPacket const& packet)
{
    if (packet.Items.empty())
        return {};
    return {ToSharedModels(packet.Items, WalletPacketMapper::ToSharedTicketHistoryModel), packet.LastIdx + 1};
}

}

Task<Result<SharedTicketHistoriesModel>> NetworkSharedTicketHistoryRepository::GetSharedTicketHistories(
    TicketCategory category, std::optional<int64_t> cursor)
{
    SharedTicketHistoryRequest const request{.CursorIdx = cursor.value_or(0), .LicenseType = WalletPacketMapper::ToLicenseType(category)};
    return Fetch<SharedTicketHistoriesPacket>(Get("/user/ticket/history/general", request), ToPage);
}

}
