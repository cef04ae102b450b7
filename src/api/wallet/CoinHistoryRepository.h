#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/CoinHistoryModel.h"

namespace Plumvine::Network
{

class NetworkCoinHistoryRepository final : public Object
{
public:
    Task<Result<CoinHistoriesModel>> GetCoinHistories(CoinHistoryCategory category, int pageIndex);
};

}
