#pragma once

#include "core/List.h"
#include "core/Shared.h"
#include "engine/format/DateTime.h"
#include "models/episodes/ContentLicenseStateModel.h"
#include "models/episodes/EpisodeModel.h"

#include <cstdint>

namespace Plumvine
{

struct ContentEpisodeStatisticModel
{
    int64_t ViewCount = 0;
    int64_t CommentCount = 0;
    float Rating = 0;

    bool operator==(ContentEpisodeStatisticModel const&) const = default;
};

struct ContentEpisodeRecordModel
{
    int64_t ScriptId = 0; // With OrderId, the last reading position; both are 0 without one.
    int64_t OrderId = 0;
    DateTimeOffset FirstReadAt;
    DateTimeOffset LastReadAt;

    // The reader has opened the episode.
    bool IsValid() const { return FirstReadAt > DateTimeOffset::UnixEpoch(); }

    bool operator==(ContentEpisodeRecordModel const&) const = default;
};

struct ContentEpisodeModel : EpisodeModel
{
    bool IsLastPart = false;
    int DownloadByteSize = 0; // Negative when unknown.
    ContentEpisodeStatisticModel Statistic;
    ContentEpisodeRecordModel Record;
    ContentLicenseStateModel LicenseState;

    bool operator==(ContentEpisodeModel const&) const = default;
};

struct ContentEpisodesModel
{
    List<Shared<ContentEpisodeModel>> Items;
    int64_t StartIndex = 0;
    int64_t LastIndex = 0;
    bool HasNextPage = false;

    bool operator==(ContentEpisodesModel const&) const = default;
};

}
