#include "screens/common/ContentUtility.h"

#include "engine/format/Format.h"
#include "models/NovelTexts.h"

#include <cmath>

namespace Plumvine::Screens::ContentUtility
{

RentalPeriodText GetRemainingRentalPeriodLocalKey(TimeSpan remainingPeriod)
{
    constexpr double daysPerYear = 365;
    constexpr double daysPerMonth = 31;
    auto const roundedUp = [](double value) { return static_cast<int>(std::ceil(static_cast<float>(value))); };

    auto const days = remainingPeriod.TotalDays();
    if (days >= daysPerYear)
        return {"COMMON_TEXT_RENTAL_PERIOD_YEAR", roundedUp(days / daysPerYear)};
    if (days >= daysPerMonth)
        return {"COMMON_TEXT_RENTAL_PERIOD_MONTH", roundedUp(days / daysPerMonth)};
    if (days >= 1)
        return {"COMMON_TEXT_RENTAL_PERIOD_DAY", roundedUp(days)};
    if (days > 0)
        return {"COMMON_TEXT_RENTAL_PERIOD_TIME", roundedUp(remainingPeriod.TotalHours())};
    return {"COMMON_TEXT_RENTAL_PERIOD_END", 0};
}

std::string GetEpisodeCountText(int episodeCount, int freeEpisodeCount)
{
    return NovelTexts::EpisodeCount(episodeCount, freeEpisodeCount);
}

std::string ByteSizeToKilobyteString(int64_t byteSize)
{
    return byteSize < 0 ? "-" : Format("{0:F1}KB", static_cast<double>(byteSize) / 1000);
}

}
