#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace Plumvine::Workshop
{

// The ids that were picked last, kept in the preferences from the oldest to the newest.
struct RecentIds
{
    static constexpr size_t MAX_LATEST_LIST_COUNT = 20;
    static constexpr char PREFS_SPLIT = '|';

    std::string_view Key;
    char Separator = PREFS_SPLIT;

    // The newest first. What is no number is skipped.
    std::vector<int64_t> Load() const;
    void Save(std::vector<int64_t> const& newestFirst) const;

    // Moves the id to the front; the oldest one makes room for it.
    static void Add(std::vector<int64_t>& newestFirst, int64_t id);
};

}
