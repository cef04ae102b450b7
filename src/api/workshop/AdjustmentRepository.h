#pragma once

#include "api/Repositories.h"
#include "api/account/AccountPackets.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"

#include <cstdint>

namespace Plumvine::Network
{

class NetworkAdjustmentRepository final : public Object
{
public:
    Task<Result<AdjustmentPacket>> Get(int64_t cursorIndex, int count);

    // The answer has the new balance and the first page of bills.
    Task<Result<AdjustmentPacket, ErrorCode>> Adjust(int64_t point);
};

}
