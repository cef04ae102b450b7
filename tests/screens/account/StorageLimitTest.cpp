/*
 * Checks how a slider position and a disk size become a storage limit, with its rate, percentage
 * and shown size.
 */
#include "screens/account/storage/StorageLimit.h"

#include <gtest/gtest.h>

namespace Plumvine::Screens
{

constexpr int64_t gibibyte = 1 << 30;

TEST(StorageLimit, SnapsToTheEndsAndStaysWithinTheDisk)
{
    struct Case
    {
        float Slider;
        int64_t Disk;
        float Rate;
        int Percentage;
        std::string Shown;
    };

    // The limit is 100 MB plus the rate times the disk, but at most the disk: half of 64 GB gives
    // 32.10GB, while 0.98 of 1 GB would give about 1,103 MB and stops at 1.00GB. Percentages are
    // cut, 50.9 to 50.
    for (auto const& each : std::initializer_list<Case>{
             {0.005f, 64 * gibibyte, 0, 0, "100.0MB"},
             {0.5f, 64 * gibibyte, 0.5f, 50, "32.10GB"},
             {0.509f, 4096 * gibibyte, 0.509f, 50, "2.04TB"},
             {0.98f, gibibyte, 0.98f, 98, "1.00GB"},
             {0.995f, gibibyte - 1, 1, 100, "1,024.0MB"},
         })
    {
        auto const limit = StorageLimit::At(each.Slider, each.Disk);
        EXPECT_EQ(limit.Rate, each.Rate) << each.Slider;
        EXPECT_EQ(limit.Percentage, each.Percentage) << each.Slider;
        EXPECT_EQ(GetBytesToVolumeStr(limit.Bytes), each.Shown) << each.Slider;
    }
}

}
