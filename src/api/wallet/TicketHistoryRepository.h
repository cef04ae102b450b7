#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketHistories.h"

namespace Plumvine::Network
{

class ITicketHistoryRepository : public Object
{
public:
    virtual Task<Result<TicketHistoriesModel>> GetTicketHistories(bool usableOnly, int pageIndex) = 0;
};

class NetworkTicketHistoryRepository final : public ITicketHistoryRepository
{
public:
    Task<Result<TicketHistoriesModel>> GetTicketHistories(bool usableOnly, int pageIndex) override;
};

}
