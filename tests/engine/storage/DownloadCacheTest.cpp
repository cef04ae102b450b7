#include "engine/storage/DownloadCache.h"

#include "engine/storage/Files.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>

namespace Trellis::Testing
{

using testing::ElementsAre;

TEST(DownloadCache, DropsOldResponsesAndThenWhatWasUsedLongestAgoButBundlesLast)
{
    using std::chrono::days;
    auto const folder = DownloadCache::Folder();
    for (auto const& [name, age] :
        {std::pair("a.bundle", 90), {"b.response", 31}, {"c.response", 40}, {"d.response", 2}, {"e.response", 1}})
    {
        Files::WriteText(folder / name, "0123456789");
        std::filesystem::last_write_time(folder / name, std::filesystem::file_time_type::clock::now() - days(age));
    }
    DownloadCache::MarkUsed(folder / "c.response");

    Await(DownloadCache::MaintainAsync(days(30)));
    EXPECT_EQ(DownloadCache::SpaceOccupied(), 40);

    DownloadCache::SetMaximumSize(25);
    Await(DownloadCache::MaintainAsync(days(30)));
    EXPECT_THAT(Files::List(folder), ElementsAre("a.bundle", "c.response"));

    DownloadCache::Clear();
    EXPECT_EQ(DownloadCache::SpaceOccupied(), 0);
}

}
