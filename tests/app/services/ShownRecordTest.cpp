#include "app/services/ShownRecord.h"

#include "core/Rebase.h"
#include "core/Result.h"
#include "tests/engine/support/Frames.h"

#include <gtest/gtest.h>

namespace Plumvine::Services
{

namespace
{

struct Story
{
    std::string Title;
    std::string Genre;

    bool operator==(Story const&) const = default;
};

Story Rebased(Story const& edited, Story const& opened, Story const& current)
{
    return Rebase(edited, opened, current, &Story::Title, &Story::Genre);
}

// Another device changes both while the form is open. What the user has changed is sent, and the rest is left to that one.
TEST(ShownRecord, ARefusedSaveChangesNothingAndALostOneMayHaveArrived)
{
    constexpr auto refused = ErrorCode::INVALID_PARAM;
    constexpr auto lost = ErrorCode::UNKNOWN_ERROR;
    struct Case
    {
        char const* Name;
        std::vector<std::pair<std::string, ErrorCode>> Saves;
        std::string Title;
        std::string Sent;
        bool IsChanged;
    };
    for (auto const& [name, saves, title, sent, isChanged] : std::initializer_list<Case>{
             {"untouched", {}, "old", "theirs", false},
             {"edited", {}, "new", "new", true},
             {"lost", {{"new", lost}}, "new", "new", true},
             {"lost, then changed back", {{"new", lost}}, "old", "old", true},
             {"refused, then changed back", {{"new", refused}}, "old", "theirs", false},
             {"refused twice, then changed back", {{"new", refused}, {"newer", refused}}, "old", "theirs", false},
             {"lost and refused, then changed back", {{"new", lost}, {"new", refused}}, "old", "old", true},
             {"refused and lost, then changed back", {{"new", refused}, {"newer", lost}}, "old", "old", true},
         })
    {
        auto const shown = Make<ShownRecord<Story>>();
        shown->Reset({"old", "drama"});
        for (auto const& [savedTitle, code] : saves)
        {
            auto reply = Task<Result<Unit, ErrorCode>>::Completed(Error(code));
            EXPECT_FALSE(Trellis::Testing::Await(shown->SendAsync({savedTitle, "drama"}, std::move(reply))).IsOk());
        }
        Story const edited{title, "drama"};
        EXPECT_EQ(shown->IsChanged(edited), isChanged) << name;
        auto const rebased = shown->Rebase(edited, {"theirs", "comedy"}, Rebased);
        EXPECT_EQ(std::pair(rebased.Title, rebased.Genre), std::pair(sent, std::string("comedy"))) << name;
    }
}

}

}
