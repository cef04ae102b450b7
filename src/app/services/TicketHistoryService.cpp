#include "app/services/TicketHistoryService.h"

#include "api/wallet/TicketHistoryRepository.h"

namespace Plumvine::Services
{

Task<Result<TicketHistoriesModel>> TicketHistoryService::GetTicketHistories(bool usableTicketOnly, int pageIndex)
{
    return m_ticketHistoryRepository->GetTicketHistories(usableTicketOnly, pageIndex);
}

}
