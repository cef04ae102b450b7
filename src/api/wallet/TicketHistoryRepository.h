#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketHistories.h"

namespace Plumvine::Network
{

class NetworkTicketHistoryRepository final : public Object
{
public:
    Task<Result<TicketHistoriesModel>> GetTicketHistories(bool usableOnly, int pageIndex);
};

}
