/*
 * Measures the cache folder and keeps it within an age and a size by deleting files. The
 * modification time of a file stands for its last use: MarkUsed sets it and Maintain sorts by it.
 * MaintainAsync takes the folder and the size limit at the time of the call, so a later
 * SetMaximumSize does not affect a run already requested.
 */
#include "engine/storage/DownloadCache.h"

#include "engine/base/Shutdown.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Worker.h"

#include <algorithm>
#include <limits>
#include <numeric>
#include <tuple>

namespace Trellis::DownloadCache
{

namespace
{

using FileTime = std::filesystem::file_time_type;

struct Limit
{
    uint64_t MaximumSize = std::numeric_limits<uint64_t>::max();
};

struct Entry
{
    Path File;
    bool IsBundle = false;
    FileTime LastUse;
    uint64_t Size = 0;
};

std::vector<Entry> ListEntries(Path const& folder)
{
    std::vector<Entry> entries;
    for (auto const& name : Files::List(folder))
    {
        auto const file = folder / name;
        std::error_code gone;
        auto const lastUse = std::filesystem::last_write_time(file, gone);
        // A file that vanished after the listing has no size and is left out.
        if (auto const size = std::filesystem::file_size(file, gone); !gone)
            entries.push_back({file, name.ends_with(bundleExtension), lastUse, size});
    }
    return entries;
}

uint64_t TotalSize(std::vector<Entry> const& entries)
{
    // The type of the start value is the type of the sum; a plain 0 would add up in an int.
    return std::accumulate(entries.begin(), entries.end(), uint64_t{0}, [](uint64_t sum, Entry const& entry) { return sum + entry.Size; });
}

void Maintain(Path const& folder, std::chrono::seconds maximumAge, uint64_t maximumSize)
{
    Files::RemoveUnfinished(folder);
    auto entries = ListEntries(folder);
    // False sorts before true: responses come first, then bundles, each from the oldest use to the
    // latest.
    std::ranges::sort(entries, {}, [](Entry const& entry) { return std::tuple(entry.IsBundle, entry.LastUse); });

    auto const oldest = FileTime::clock::now() - maximumAge;
    auto size = TotalSize(entries);
    for (auto const& entry : entries)
    {
        // Thanks to the order, once one entry may stay, all after it may too. With a limit of 100
        // and recent files of 50, 40 and 30, the first goes and the remaining 70 fit.
        if (size <= maximumSize && (entry.IsBundle || entry.LastUse >= oldest))
            return;
        Files::Remove(entry.File);
        size -= entry.Size;
    }
}

}

Path Folder()
{
    return Paths::Cache() / "HTTPCache";
}

uint64_t SpaceOccupied()
{
    return TotalSize(ListEntries(Folder()));
}

uint64_t MaximumSize()
{
    return Singleton<Limit>().MaximumSize;
}

void SetMaximumSize(uint64_t bytes)
{
    Singleton<Limit>().MaximumSize = bytes;
}

Task<> MaintainAsync(std::chrono::seconds maximumAge, CancellationToken token)
{
    return RunOnWorker([folder = Folder(), maximumAge, size = MaximumSize()] { Maintain(folder, maximumAge, size); }, std::move(token));
}

void Clear()
{
    // Files still being written have hidden names, which the listing leaves out, so they stay.
    for (auto const& entry : ListEntries(Folder()))
        Files::Remove(entry.File);
}

void MarkUsed(Path const& file)
{
    std::error_code ignored;
    std::filesystem::last_write_time(file, FileTime::clock::now(), ignored);
}

}
