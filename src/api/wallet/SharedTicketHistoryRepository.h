#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketHistories.h"

#include <cstdint>
#include <optional>

namespace Plumvine::Network
{

class NetworkSharedTicketHistoryRepository final : public Object
{
public:
    // None asks for all kinds, and no cursor for the first page.
    Task<Result<SharedTicketHistoriesModel>> GetSharedTicketHistories(TicketCategory category, std::optional<int64_t> cursor);
};

}
