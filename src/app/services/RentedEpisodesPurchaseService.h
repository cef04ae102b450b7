#pragma once

#include "api/wallet/RentedEpisodePurchaseRepository.h"

namespace Plumvine::Services
{

class RentedEpisodesPurchaseService final : public Object
{
public:
    explicit RentedEpisodesPurchaseService(Ref<Network::IRentedEpisodePurchaseRepository> repository)
        : m_rentedEpisodePurchaseRepository(std::move(repository))
    {
    }

    Task<Result<int>> GetRentedEpisodeCount(int64_t novelId) { return m_rentedEpisodePurchaseRepository->GetRentedEpisodeCount(novelId); }

    Task<Result<RentedEpisodesModel>> GetRentedEpisodes(int64_t novelId, EpisodeSortingOrder sortingOrder, int pageIndex)
    {
        return m_rentedEpisodePurchaseRepository->GetRentedEpisodes(novelId, sortingOrder, pageIndex);
    }

private:
    Ref<Network::IRentedEpisodePurchaseRepository> m_rentedEpisodePurchaseRepository;
};

}
