#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/CoinHistoryModel.h"

namespace Plumvine::Network
{

class ICoinHistoryRepository : public Object
{
public:
    virtual Task<Result<CoinHistoriesModel>> GetCoinHistories(CoinHistoryCategory category, int pageIndex) = 0;
};

class NetworkCoinHistoryRepository final : public ICoinHistoryRepository
{
public:
    Task<Result<CoinHistoriesModel>> GetCoinHistories(CoinHistoryCategory category, int pageIndex) override;
};

}
