#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/wallet/TicketTypes.h"

#include <cstdint>

namespace Plumvine::Network
{

class ITicketUseRepository : public Object
{
public:
    // Registers the licence of a free episode.
    virtual Task<Result<Unit>> Use(int64_t episodeId) = 0;

    virtual Task<Result<Unit, ErrorCode>> Use(TicketCategory category, int64_t episodeId) = 0;

    // All or nothing.
    virtual Task<Result<Unit, ErrorCode>> Use(TicketCategory category, List<int64_t> episodeIds) = 0;
};

class NetworkTicketUseRepository final : public ITicketUseRepository
{
public:
    Task<Result<Unit>> Use(int64_t episodeId) override;
    Task<Result<Unit, ErrorCode>> Use(TicketCategory category, int64_t episodeId) override;
    Task<Result<Unit, ErrorCode>> Use(TicketCategory category, List<int64_t> episodeIds) override;
};

}
