/*
 * Checks which episode number comes next and which are offered, given the used numbers and then
 * the free ones.
 */
#include "workshop/novels/info/EpisodeNumbers.h"

#include <gtest/gtest.h>

namespace Plumvine::Workshop
{

TEST(EpisodeNumbers, AsksOnlyWhenThereIsAGap)
{
    struct Case
    {
        EpisodeNumbers Numbers;
        std::optional<int> Next;
    };
    // In the last case 3 is missing between the used 2 and 4, so no number is settled.
    for (auto const& [numbers, next] : std::initializer_list<Case>{
             {{{}, {}}, 1},
             {{{}, {2, 3}}, 2},
             {{{1, 2}, {}}, 3},
             {{{1, 2}, {3, 4}}, 3},
             {{{1, 2, 4}, {3, 5}}, std::nullopt},
         })
        EXPECT_EQ(numbers.CheckAvailablePart(), next);
}

TEST(EpisodeNumbers, OffersTheGapsBelowTheProposal)
{
    EpisodeNumbers const numbers{{1, 3, 5}, {2, 4, 6, 7}};
    // The proposal is 6, one past the highest used 5, so the free 7 is left out.
    EXPECT_EQ(numbers.Offer(std::nullopt), (std::vector{2, 4, 6}));
    EXPECT_EQ(numbers.Offer(3), (std::vector{2, 3}));
    EXPECT_EQ(numbers.Offer(1), (std::vector{1}));
}

}
