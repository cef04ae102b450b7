#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketHistories.h"

namespace Plumvine::Services
{

class TicketHistoryService final : public Object
{
public:
    explicit TicketHistoryService(Ref<Network::ITicketHistoryRepository> repository)
        : m_ticketHistoryRepository(std::move(repository))
    {
    }

    Task<Result<TicketHistoriesModel>> GetTicketHistories(bool usableTicketOnly, int pageIndex);

private:
    Ref<Network::ITicketHistoryRepository> m_ticketHistoryRepository;
};

}
