#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketHistories.h"

#include <cstdint>
#include <optional>

namespace Plumvine::Network
{

class ISharedTicketHistoryRepository : public Object
{
public:
    // None asks for all kinds, and no cursor for the first page.
    virtual Task<Result<SharedTicketHistoriesModel>> GetSharedTicketHistories(TicketCategory category, std::optional<int64_t> cursor) = 0;
};

class NetworkSharedTicketHistoryRepository final : public ISharedTicketHistoryRepository
{
public:
    Task<Result<SharedTicketHistoriesModel>> GetSharedTicketHistories(TicketCategory category, std::optional<int64_t> cursor) override;
};

}
