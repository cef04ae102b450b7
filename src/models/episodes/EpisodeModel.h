#pragma once

#include "engine/base/Enum.h"
#include "engine/format/DateTime.h"
#include "models/novels/CoverSource.h"

#include <cstdint>
#include <string>

namespace Plumvine
{

TRELLIS_ENUM(EpisodeSortingOrder, int, None, ByOldestEpisodeNumber, ByNewestEpisodeNumber);

struct EpisodePublishInfo
{
    bool IsPublished = false;
    DateTimeOffset PublishedAt;

    bool operator==(EpisodePublishInfo const&) const = default;
};

// What an episode is to readers and to its author alike.
struct EpisodeModel
{
    int64_t Id = 0;
    int64_t NovelId = 0;
    std::string Title;
    int TitleTransitionId = 0; // The title card.
    int PartNumber = 0; // From 1.
    CoverSource Cover;
    EpisodePublishInfo Publish;

    // The part number, followed by the title when there is one.
    std::string GetTitle() const;

    bool operator==(EpisodeModel const&) const = default;
};

}
