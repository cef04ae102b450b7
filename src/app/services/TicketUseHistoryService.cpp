#include "app/services/TicketUseHistoryService.h"

#include "api/wallet/TicketUseHistoryRepository.h"

namespace Plumvine::Services
{

Task<Result<TicketUseHistoriesModel>> TicketUseHistoryService::GetTicketHistories(int pageIndex)
{
    return m_ticketUseHistoryRepository->GetTicketUseHistories(pageIndex);
}

}
