#pragma once

#include "api/wallet/CoinHistoryRepository.h"

namespace Plumvine::Services
{

class CoinHistoryService final : public Object
{
public:
    explicit CoinHistoryService(Ref<Network::ICoinHistoryRepository> repository)
        : m_coinHistoryRepository(std::move(repository))
    {
    }

    Task<Result<CoinHistoriesModel>> GetCoinHistories(CoinHistoryCategory category, int pageIndex)
    {
        return m_coinHistoryRepository->GetCoinHistories(category, pageIndex);
    }

private:
    Ref<Network::ICoinHistoryRepository> m_coinHistoryRepository;
};

}
