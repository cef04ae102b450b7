#pragma once

#include "api/Repositories.h"
#include "api/wallet/WalletPackets.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"

#include <array>
#include <cstdint>

namespace Plumvine::Network
{

// These refusals of a purchase do not open the global error dialog.
inline constexpr std::array handledCoinPurchaseErrors{ErrorCode::INVALID_PARAM, ErrorCode::THIRD_PARTY_SERVER_ERROR};

class NetworkCoinProductRepository final : public Object
{
public:
    Task<Result<CoinProductsPacket, ErrorCode>> Fetch();

    // The answer is the new balance.
    Task<Result<int64_t, ErrorCode>> Purchase(int64_t itemId);
};

}
