#pragma once

#include "api/wallet/WalletPackets.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"

namespace Plumvine::Network
{

class ICoinRepository : public Object
{
public:
    virtual Task<Result<CoinPacket, ErrorCode>> Fetch() = 0;
};

class NetworkCoinRepository final : public ICoinRepository
{
public:
    Task<Result<CoinPacket, ErrorCode>> Fetch() override;
};

}
