#include "workshop/editor/common/RecentIds.h"

#include "core/Namespaces.h"
#include "engine/base/Ascii.h"
#include "engine/storage/Preferences.h"

#include <fmt/format.h>

namespace Plumvine::Workshop
{

std::vector<int64_t> RecentIds::Load() const
{
    std::vector<int64_t> ids;
    auto const stored = Preferences::GetString(Key);
    for (auto const piece : Split(stored, Separator))
    {
        if (auto const id = ParseNumber<int>(piece))
            Add(ids, *id);
    }
    return ids;
}

void RecentIds::Save(std::vector<int64_t> const& newestFirst) const
{
    Preferences::SetString(Key, fmt::format("{}", fmt::join(newestFirst.rbegin(), newestFirst.rend(), std::string_view(&Separator, 1))));
    Preferences::Save();
}

void RecentIds::Add(std::vector<int64_t>& newestFirst, int64_t id)
{
    std::erase(newestFirst, id);
    newestFirst.insert(newestFirst.begin(), id);
    if (newestFirst.size() > MAX_LATEST_LIST_COUNT)
        newestFirst.pop_back();
}

}
