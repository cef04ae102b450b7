#pragma once

#include "api/wallet/TicketUseHistoryRepository.h"

namespace Plumvine::Services
{

class TicketUseHistoryService final : public Object
{
public:
    explicit TicketUseHistoryService(Ref<Network::ITicketUseHistoryRepository> repository)
        : m_ticketUseHistoryRepository(std::move(repository))
    {
    }

    Task<Result<TicketUseHistoriesModel>> GetTicketHistories(int pageIndex)
    {
        return m_ticketUseHistoryRepository->GetTicketUseHistories(pageIndex);
    }

private:
    Ref<Network::ITicketUseHistoryRepository> m_ticketUseHistoryRepository;
};

}
