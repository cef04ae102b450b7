/*
 * Checks how a basket shares a ticket limit among packs, both when it proposes the counts itself
 * and when they are set row by row. What is checked out stays charged against the limit.
 */
#include "screens/wallet/tickets/TicketBasket.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

namespace
{

using testing::ElementsAre;

TicketProductModel Pack(int ticketCount, int coinCount, bool isAvailable = true)
{
    // The ID equals the ticket count, so SetCount(10, 1) means one pack of ten.
    return {.Id = ticketCount, .TicketCount = ticketCount, .CoinCount = coinCount, .IsAvailable = isAvailable};
}

std::vector<int> CountsOf(TicketBasket const& basket)
{
    return ToVector(basket.Items() | std::views::transform(&ModifiableTicketProductListItem::Count));
}

TEST(TicketBasket, ProposesTheCheapestPacksFirstAndStopsAtOneThatDoesNotFit)
{
    struct Case
    {
        List<TicketProductModel> Packs;
        int Limit;
        std::vector<int> Counts;
        int Coins;
    };
    // In the first case ten tickets for 8 coins cost less apiece than singles, so one pack of ten
    // and two singles fill 12 for 10 coins. In the second the pack of ten is cheapest but exceeds
    // 7, and nothing after it is tried. Unavailable and empty packs are passed over.
    for (auto const& [packs, limit, counts, coins] : std::initializer_list<Case>{
             {{Pack(1, 1), Pack(10, 8)}, 12, {2, 1}, 10},
             {{Pack(10, 8), Pack(5, 5), Pack(1, 1)}, 7, {0, 0, 0}, 0},
             {{Pack(5, 10), Pack(1, 2)}, 12, {2, 2}, 24},
             {{Pack(1, 2), Pack(10, 1, false)}, 12, {12, 0}, 24},
             {{Pack(0, 0), Pack(1, 2)}, 3, {0, 3}, 6},
             {{Pack(1, 2)}, 0, {0}, 0},
         })
    {
        TicketBasket basket(packs, limit);
        basket.SetBestItemCount();
        EXPECT_EQ(CountsOf(basket), counts);
        EXPECT_EQ(basket.CalculateSummary().CoinCount, coins);
        EXPECT_EQ(basket.CalculateSummary().IsAvailable, coins > 0);
    }
}

TEST(TicketBasket, EarlierRowsGoFirstAndTheLimitHoldsAcrossPurchases)
{
    TicketBasket basket({Pack(1, 1), Pack(10, 8)}, 12);
    basket.SetCount(1, 2);
    // Two singles leave room for 10, so 99 is cut to one pack.
    basket.SetCount(10, 99);
    EXPECT_THAT(CountsOf(basket), ElementsAre(2, 1));

    basket.SetCount(1, 3);
    basket.SetCount(10, 1);
    EXPECT_THAT(CountsOf(basket), ElementsAre(3, 0));

    basket.CheckOut();
    EXPECT_THAT(CountsOf(basket), ElementsAre(0, 0));
    // The three singles checked out leave 12 - 3 = 9.
    basket.SetCount(1, 99);
    EXPECT_THAT(CountsOf(basket), ElementsAre(9, 0));
    basket.SetCount(1, -1);
    EXPECT_THAT(CountsOf(basket), ElementsAre(0, 0));
}

}

}
