#include "app/services/CoinHistoryService.h"

#include "api/wallet/CoinHistoryRepository.h"

namespace Plumvine::Services
{

Task<Result<CoinHistoriesModel>> CoinHistoryService::GetCoinHistories(CoinHistoryCategory category, int pageIndex)
{
    return m_coinHistoryRepository->GetCoinHistories(category, pageIndex);
}

}
