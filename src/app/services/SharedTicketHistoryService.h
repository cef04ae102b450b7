#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketHistories.h"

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
    Task<Result<SharedTicketHistoriesModel>> GetSharedTicketHistories(TicketCategory ticketCategory, std::optional<int64_t> nextCursor);

private:
    Ref<Network::ISharedTicketHistoryRepository> m_sharedTicketHistoryRepository;
};

}
