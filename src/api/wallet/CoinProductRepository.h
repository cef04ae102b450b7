#pragma once

#include "api/ApiRequest.h"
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

class ICoinProductRepository : public Object
{
public:
    virtual Task<Result<CoinProductsPacket, ErrorCode>> Fetch() = 0;

    // The answer is the new balance.
    virtual Task<ApiResult<int64_t>> Purchase(int64_t itemId) = 0;
};

class NetworkCoinProductRepository final : public ICoinProductRepository
{
public:
    Task<Result<CoinProductsPacket, ErrorCode>> Fetch() override;
    Task<ApiResult<int64_t>> Purchase(int64_t itemId) override;
};

}
