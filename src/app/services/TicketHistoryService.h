#pragma once

#include "api/wallet/TicketHistoryRepository.h"

namespace Plumvine::Services
{

class TicketHistoryService final : public Object
{
public:
    explicit TicketHistoryService(Ref<Network::ITicketHistoryRepository> repository)
        : m_ticketHistoryRepository(std::move(repository))
    {
    }

    Task<Result<TicketHistoriesModel>> GetTicketHistories(bool usableTicketOnly, int pageIndex)
    {
        return m_ticketHistoryRepository->GetTicketHistories(usableTicketOnly, pageIndex);
    }

private:
    Ref<Network::ITicketHistoryRepository> m_ticketHistoryRepository;
};

}
