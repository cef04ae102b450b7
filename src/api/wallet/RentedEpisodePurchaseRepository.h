#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/episodes/EpisodeModel.h"
#include "models/episodes/RentedEpisodeModel.h"

#include <cstdint>

namespace Plumvine::Network
{

class NetworkRentedEpisodePurchaseRepository final : public Object
{
public:
    Task<Result<int>> GetRentedEpisodeCount(int64_t novelId);
    Task<Result<RentedEpisodesModel>> GetRentedEpisodes(int64_t novelId, EpisodeSortingOrder order, int pageIndex);
};

}
