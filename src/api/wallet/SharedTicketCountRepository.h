#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"

namespace Plumvine::Network
{

class NetworkSharedTicketCountRepository final : public Object
{
public:
    Task<Result<OwnSharedTicketsModel>> GetOwnSharedTickets();
};

}
