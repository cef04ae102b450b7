#pragma once

#include "api/wallet/SharedTicketHistoryRepository.h"

namespace Plumvine::Services
{

class SharedTicketHistoryService final : public Object
{
public:
    explicit SharedTicketHistoryService(Ref<Network::ISharedTicketHistoryRepository> repository)
        : m_sharedTicketHistoryRepository(std::move(repository))
    {
    }

    // None asks for all kinds, and no cursor for the first page.
    Task<Result<SharedTicketHistoriesModel>> GetSharedTicketHistories(TicketCategory ticketCategory, std::optional<int64_t> nextCursor)
    {
        return m_sharedTicketHistoryRepository->GetSharedTicketHistories(ticketCategory, nextCursor);
    }

private:
    Ref<Network::ISharedTicketHistoryRepository> m_sharedTicketHistoryRepository;
};

}
