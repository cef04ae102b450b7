#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketHistories.h"

namespace Plumvine::Services
{

class TicketUseHistoryService final : public Object
{
public:
    explicit TicketUseHistoryService(Ref<Network::ITicketUseHistoryRepository> repository)
        : m_ticketUseHistoryRepository(std::move(repository))
    {
    }

    Task<Result<TicketUseHistoriesModel>> GetTicketHistories(int pageIndex);

private:
    Ref<Network::ITicketUseHistoryRepository> m_ticketUseHistoryRepository;
};

}
