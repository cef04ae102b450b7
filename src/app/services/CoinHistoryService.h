#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/CoinHistoryModel.h"

namespace Plumvine::Services
{

class CoinHistoryService final : public Object
{
public:
    explicit CoinHistoryService(Ref<Network::ICoinHistoryRepository> repository)
        : m_coinHistoryRepository(std::move(repository))
    {
    }

    Task<Result<CoinHistoriesModel>> GetCoinHistories(CoinHistoryCategory category, int pageIndex);

private:
    Ref<Network::ICoinHistoryRepository> m_coinHistoryRepository;
};

}
