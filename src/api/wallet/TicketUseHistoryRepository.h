#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketHistories.h"

namespace Plumvine::Network
{

class NetworkTicketUseHistoryRepository final : public Object
{
public:
    Task<Result<TicketUseHistoriesModel>> GetTicketUseHistories(int pageIndex);
};

}
