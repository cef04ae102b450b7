/*
 * Checks which ids a picker lists as recent, which picks it records and what it selects for an
 * unknown id. The recent ids live in a preference as text joined by "|", oldest first. Open writes
 * that text before it builds a presenter over the ids 0 to 30, and the tests then read the
 * presenter's state or the preference.
 */
#include "workshop/editor/pickers/PickerPresenter.h"

#include "engine/storage/Preferences.h"

#include <gmock/gmock.h>

namespace Plumvine::Workshop
{

namespace
{

using testing::ElementsAre;

Owned<PickerPresenter> Open(std::string_view stored, int64_t currentId, std::optional<int64_t> defaultId = 0)
{
    Preferences::SetString("recent", stored);
    std::vector<PickerItem> items;
    for (int64_t id = 0; id <= 30; ++id)
        items.push_back({id});
    return Make<PickerPresenter>(PickerPresenter::Choices{std::move(items), currentId, defaultId, RecentIds{"recent"}});
}

}

TEST(PickerPresenter, ListsRecentPicksFromTheNewestOnAndKeepsTheSelection)
{
    // The empty entry, "x" and 99, which is not offered, drop out, so 12 and 3 remain.
    auto const picker = Open("3||x|99|12", 7);
    picker->ShowItems(TabState::LATEST);
    EXPECT_THAT(picker->State().Value().Items, ElementsAre(PickerItem{12}, PickerItem{3}));
    EXPECT_EQ(picker->SelectedId(), 7);
}

TEST(PickerPresenter, RecordsAChangedPickAsTheNewest)
{
    struct Case
    {
        std::string Stored;
        int64_t Picked;
        std::string Recorded;
    };
    // With 1 in front there are twenty ids: a new 21 pushes out the 1, while picking 1 moves it to
    // the end. Picking the current 7 or the default 0 leaves the text as it was.
    std::string const nineteen = "2|3|4|5|6|7|8|9|10|11|12|13|14|15|16|17|18|19|20";
    for (auto const& [stored, picked, recorded] : std::vector<Case>{
             {"3|8|5", 8, "3|5|8"},
             {"1|" + nineteen, 21, nineteen + "|21"},
             {"1|" + nineteen, 1, nineteen + "|1"},
             {"7|3", 7, "7|3"},
             {"3", 0, "3"},
         })
    {
        auto const picker = Open(stored, 7);
        picker->Select(picked);
        picker->Save();
        EXPECT_EQ(Preferences::GetString("recent"), recorded) << picked;
    }

    Open("7|3", 7)->SaveEvenIfUnchanged();
    EXPECT_EQ(Preferences::GetString("recent"), "3|7");
}

TEST(PickerPresenter, ReplacesAnUnknownIdOnlyWhenItHasADefault)
{
    EXPECT_EQ(Open("", 99, std::nullopt)->SelectedId(), 99);

    auto const picker = Open("", 99, 4);
    EXPECT_EQ(picker->SelectedId(), 4);
    EXPECT_TRUE(picker->State().Value().IsUnknown);
    picker->Select(4);
    EXPECT_FALSE(picker->State().Value().IsUnknown);
}

}
