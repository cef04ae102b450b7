/*
 * Turns a slider position into a cache limit, and a number of bytes into text for the user.
 */
#include "screens/account/storage/StorageLimit.h"

#include "app/services/AppCaching.h"
#include "engine/format/Format.h"

namespace Plumvine::Screens
{

StorageLimit StorageLimit::At(float sliderValue, int64_t totalSpace)
{
    // A slider at 0.995 becomes rate 1 and 100 percent, which counts as unlimited; 0.005 becomes
    // 0.
    auto const rate = sliderValue > 0.99f ? 1 : sliderValue < 0.01f ? 0 : sliderValue;
    auto const share = static_cast<int64_t>(rate * static_cast<float>(totalSpace));
    // The percentage is cut, not rounded: 0.509 gives 50. The bytes never exceed the total space.
    return {rate, static_cast<int>(rate * 100), std::min(share + Services::AppCaching::MintoBytes, totalSpace)};
}

// Units step by 1024, so 1536 MB reads as 1.50GB.
std::string GetBytesToVolumeStr(int64_t bytes)
{
    constexpr double MtoBytes = 1 << 20;
    constexpr double GBtoBytes = MtoBytes * 1024;
    constexpr double TBtoBytes = GBtoBytes * 1024;
    auto const size = static_cast<double>(bytes);
    if (size >= TBtoBytes)
        return Format("{0:N2}TB", size / TBtoBytes);
    return size < GBtoBytes ? Format("{0:N1}MB", size / MtoBytes) : Format("{0:N2}GB", size / GBtoBytes);
}

}
