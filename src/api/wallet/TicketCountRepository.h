#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/OwnTicketsModel.h"

#include <cstdint>

namespace Plumvine::Network
{

class NetworkTicketCountRepository final : public Object
{
public:
    Task<Result<OwnTicketsModel>> GetOwnTickets(int64_t novelId);
};

}
