#pragma once

#include "api/Repositories.h"
#include "api/wallet/WalletPackets.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"

namespace Plumvine::Network
{

class NetworkCoinRepository final : public Object
{
public:
    Task<Result<CoinPacket, ErrorCode>> Fetch();
};

}
