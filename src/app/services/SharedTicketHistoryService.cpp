#include "app/services/SharedTicketHistoryService.h"

#include "api/wallet/SharedTicketHistoryRepository.h"

namespace Plumvine::Services
{

Task<Result<SharedTicketHistoriesModel>> SharedTicketHistoryService::GetSharedTicketHistories(
    TicketCategory ticketCategory, std::optional<int64_t> nextCursor)
{
    return m_sharedTicketHistoryRepository->GetSharedTicketHistories(ticketCategory, nextCursor);
}

}
