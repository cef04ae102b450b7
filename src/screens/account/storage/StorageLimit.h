#pragma once

#include <cstdint>
#include <string>

namespace Plumvine::Screens
{

// What a position of the storage slider means.
struct StorageLimit
{
    float Rate = 0; // Snapped to 0 and 1 near the ends.
    int Percentage = 0;
    int64_t Bytes = 0; // The size to show: the share of the disk, on top of the least that the cache gets.

    static StorageLimit At(float sliderValue, int64_t totalSpace);
    bool IsUnlimited() const { return Percentage == 100; }
};

std::string GetBytesToVolumeStr(int64_t bytes);

}
