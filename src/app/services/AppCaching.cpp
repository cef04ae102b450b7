/*
 * Limits the download cache to a share of the disk. The constructor sets everything up; if the
 * folder could not be made then, SetStorageSpaceRate tries again before it sets a limit.
 */
#include "app/services/AppCaching.h"

#include "engine/base/Log.h"
#include "engine/storage/DownloadCache.h"
#include "engine/storage/Files.h"
#include "foundation/settings/PlayerPrefsKey.h"

namespace Plumvine::Services
{

namespace
{

constexpr std::chrono::days maximumAge{30};

int64_t InWholeMegabytes(uintmax_t bytes)
{
    constexpr uintmax_t megabyte = 1'048'576;
    // The integer division rounds down: 5,000,000 bytes become 4,194,304.
    return static_cast<int64_t>(bytes / megabyte * megabyte);
}

}

AppCaching::AppCaching()
{
    InitAppCaching();
}

bool AppCaching::InitAppCaching()
{
    if (m_initcaching)
        return true;
    std::error_code error;
    std::filesystem::create_directories(Folder_Path(), error);
    if (error)
    {
        Log::Warning("The cache folder {} cannot be made: {}", Folder_Path().string(), error.message());
        return false;
    }

    // Set before the rate is applied, because SetStorageSpaceRate calls this method again and the
    // two would otherwise recurse without end.
    m_initcaching = true;
    m_totalSpace = InWholeMegabytes(Files::DiskSpace(Folder_Path()).capacity);
    SetStorageSpaceRate(StorageSpaceRate());
    Run(DownloadCache::MaintainAsync(maximumAge));
    return true;
}

float AppCaching::StorageSpaceRate() const
{
    return Const::PlayerPrefsKey::StorageSpaceRate();
}

void AppCaching::SetStorageSpaceRate(float rate)
{
    if (InitAppCaching())
    {
        // The stored rate may be any number, and one outside 0 to 1 must not reach the conversion.
        auto const bytes = rate > 0 ? static_cast<float>(m_totalSpace) * std::min(rate, 1.0f) : static_cast<float>(MintoBytes);
        // With a total of 1,048,576,000 bytes, a rate of 0.5 gives 524,288,000, and 1.5 is held to
        // the whole total.
        DownloadCache::SetMaximumSize(static_cast<uint64_t>(bytes));
    }
    // Stored even when there is no folder, so that the next successful set-up can read it back and
    // apply it.
    Const::PlayerPrefsKey::SetStorageSpaceRate(rate);
}

int64_t AppCaching::AvailableSpace() const
{
    return InWholeMegabytes(Files::DiskSpace(Folder_Path()).available);
}

int64_t AppCaching::SpaceOccupied() const
{
    return static_cast<int64_t>(DownloadCache::SpaceOccupied());
}

Path AppCaching::Folder_Path() const
{
    return DownloadCache::Folder();
}

}
