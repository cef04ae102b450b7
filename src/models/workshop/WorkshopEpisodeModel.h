#pragma once

#include "core/List.h"
#include "core/Shared.h"
#include "engine/format/DateTime.h"
#include "models/episodes/EpisodeModel.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Plumvine
{

struct WorkshopEpisodeModel : EpisodeModel
{
    DateTimeOffset ScriptUpdatedAt;

    static WorkshopEpisodeModel EMPTY() { return {{.Id = -1, .NovelId = -1, .PartNumber = -1}, {}}; }
    bool operator==(WorkshopEpisodeModel const&) const = default;
};

struct WorkshopEpisodesModel
{
    List<Shared<WorkshopEpisodeModel>> Items;

    // The part numbers that are free. It is the cache's own list: episodes that are created, moved or deleted later show through it.
    std::shared_ptr<std::vector<int> const> AvailableParts = std::make_shared<std::vector<int>>();
    int64_t TotalEpisodeCount = 0;
    int64_t StartIndex = 0;
    int64_t LastIndex = 0;
    bool HasNext = false;

    bool operator==(WorkshopEpisodesModel const&) const = default;
};

}
