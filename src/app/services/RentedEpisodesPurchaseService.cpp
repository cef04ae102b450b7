#include "app/services/RentedEpisodesPurchaseService.h"

#include "api/wallet/RentedEpisodePurchaseRepository.h"

namespace Plumvine::Services
{

Task<Result<int>> RentedEpisodesPurchaseService::GetRentedEpisodeCount(int64_t novelId)
{
    return m_rentedEpisodePurchaseRepository->GetRentedEpisodeCount(novelId);
}

Task<Result<RentedEpisodesModel>> RentedEpisodesPurchaseService::GetRentedEpisodes(
    int64_t novelId, EpisodeSortingOrder sortingOrder, int pageIndex)
{
    return m_rentedEpisodePurchaseRepository->GetRentedEpisodes(novelId, sortingOrder, pageIndex);
}

}
