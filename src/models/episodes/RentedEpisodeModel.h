#pragma once

#include "core/Shared.h"
#include "engine/format/DateTime.h"
#include "models/Pages.h"
#include "models/novels/CoverSource.h"

#include <cstdint>
#include <string>

namespace Plumvine
{

struct RentedEpisodeModel
{
    int64_t Id = 0;
    std::string Title;
    CoverSource Cover;
    DateTimeOffset PublishedAt;
    DateTimeOffset ExpiredAt;
    int DownloadBytes = 0;
    bool isAdultContent = false;

    bool operator==(RentedEpisodeModel const&) const = default;
};

using RentedEpisodesModel = NumberedPage<Shared<RentedEpisodeModel>>;

}
