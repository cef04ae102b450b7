#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/episodes/EpisodeModel.h"
#include "models/episodes/RentedEpisodeModel.h"

#include <cstdint>

namespace Plumvine::Network
{

class IRentedEpisodePurchaseRepository : public Object
{
public:
    virtual Task<Result<int>> GetRentedEpisodeCount(int64_t novelId) = 0;
    virtual Task<Result<RentedEpisodesModel>> GetRentedEpisodes(int64_t novelId, EpisodeSortingOrder order, int pageIndex) = 0;
};

class NetworkRentedEpisodePurchaseRepository final : public IRentedEpisodePurchaseRepository
{
public:
    Task<Result<int>> GetRentedEpisodeCount(int64_t novelId) override;
    Task<Result<RentedEpisodesModel>> GetRentedEpisodes(int64_t novelId, EpisodeSortingOrder order, int pageIndex) override;
};

}
