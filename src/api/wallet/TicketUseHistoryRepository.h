#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketHistories.h"

namespace Plumvine::Network
{

class ITicketUseHistoryRepository : public Object
{
public:
    virtual Task<Result<TicketUseHistoriesModel>> GetTicketUseHistories(int pageIndex) = 0;
};

class NetworkTicketUseHistoryRepository final : public ITicketUseHistoryRepository
{
public:
    Task<Result<TicketUseHistoriesModel>> GetTicketUseHistories(int pageIndex) override;
};

}
