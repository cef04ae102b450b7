#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/OwnTicketsModel.h"

#include <cstdint>

namespace Plumvine::Network
{

class ITicketCountRepository : public Object
{
public:
    virtual Task<Result<OwnTicketsModel>> GetOwnTickets(int64_t novelId) = 0;
};

class NetworkTicketCountRepository final : public ITicketCountRepository
{
public:
    Task<Result<OwnTicketsModel>> GetOwnTickets(int64_t novelId) override;
};

}
