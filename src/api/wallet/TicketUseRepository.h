#pragma once

#include "api/Repositories.h"
#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/wallet/TicketTypes.h"

#include <cstdint>

namespace Plumvine::Network
{

class NetworkTicketUseRepository final : public Object
{
public:
    // Registers the licence of a free episode.
    Task<Result<Unit>> Use(int64_t episodeId);

    Task<Result<Unit, ErrorCode>> Use(TicketCategory category, int64_t episodeId);

    // All or nothing.
    Task<Result<Unit, ErrorCode>> Use(TicketCategory category, List<int64_t> episodeIds);
};

}
