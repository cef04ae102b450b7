#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"

namespace Plumvine::Network
{

class ISharedTicketCountRepository : public Object
{
public:
    virtual Task<Result<OwnSharedTicketsModel>> GetOwnSharedTickets() = 0;
};

class NetworkSharedTicketCountRepository final : public ISharedTicketCountRepository
{
public:
    Task<Result<OwnSharedTicketsModel>> GetOwnSharedTickets() override;
};

}
