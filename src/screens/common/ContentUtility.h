#pragma once

#include "core/Namespaces.h"
#include "engine/format/DateTime.h"

#include <string>
#include <string_view>

namespace Plumvine::Screens::ContentUtility
{

struct RentalPeriodText
{
    std::string_view LocalKey;
    int Value = 0; // The key's argument.

    bool operator==(RentalPeriodText const&) const = default;
};

RentalPeriodText GetRemainingRentalPeriodLocalKey(TimeSpan remainingPeriod);
std::string GetEpisodeCountText(int episodeCount, int freeEpisodeCount);
std::string ByteSizeToKilobyteString(int64_t byteSize);

}
