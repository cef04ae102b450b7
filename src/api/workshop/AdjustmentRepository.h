#pragma once

#include "api/account/AccountPackets.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"

#include <cstdint>

namespace Plumvine::Network
{

class IAdjustmentRepository : public Object
{
public:
    virtual Task<Result<AdjustmentPacket>> Get(int64_t cursorIndex, int count) = 0;

    // The answer has the new balance and the first page of bills.
    virtual Task<Result<AdjustmentPacket, ErrorCode>> Adjust(int64_t point) = 0;
};

class NetworkAdjustmentRepository final : public IAdjustmentRepository
{
public:
    Task<Result<AdjustmentPacket>> Get(int64_t cursorIndex, int count) override;
    Task<Result<AdjustmentPacket, ErrorCode>> Adjust(int64_t point) override;
};

}
