#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/episodes/EpisodeModel.h"
#include "models/episodes/RentedEpisodeModel.h"

namespace Plumvine::Services
{

class RentedEpisodesPurchaseService final : public Object
{
public:
    explicit RentedEpisodesPurchaseService(Ref<Network::IRentedEpisodePurchaseRepository> repository)
        : m_rentedEpisodePurchaseRepository(std::move(repository))
    {
    }

    Task<Result<int>> GetRentedEpisodeCount(int64_t novelId);

    Task<Result<RentedEpisodesModel>> GetRentedEpisodes(int64_t novelId, EpisodeSortingOrder sortingOrder, int pageIndex);

private:
    Ref<Network::IRentedEpisodePurchaseRepository> m_rentedEpisodePurchaseRepository;
};

}
