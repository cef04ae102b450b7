#include "core/ResourceProvider.h"

#include <gmock/gmock.h>

namespace Corvelle
{

namespace
{

using testing::ElementsAre;
using Picture = std::shared_ptr<int>;

struct ResourceProviderTest : testing::Test
{
    void Deliver(size_t load, int value) { Loads.at(load).TrySetResult(std::make_shared<int>(value)); }

    std::vector<TaskSource<Picture>> Loads;
    std::vector<CancellationToken> Tokens;
    std::vector<int> Unloaded;
    Owned<ResourceProvider<char, Picture>> Provider = Make<ResourceProvider<char, Picture>>(
        [this](char, CancellationToken const& token)
        {
            Tokens.push_back(token);
            return Loads.emplace_back().Get();
        },
        [this](char, Picture const& picture) { Unloaded.push_back(*picture); }, CachePolicy{2});
};

}

TEST(LRUCache, EvictsTheLeastRecentlyUsedAndLetsTheHandlerChooseAChangedValue)
{
    std::string events;
    LRUCache<char, int> cache(2);
    cache.OnItemAdded = [&](char key, int) { events += {'+', key}; };
    cache.OnItemRemoved = [&](char key, int) { events += {'-', key}; };
    cache.OnItemChanged = [](char, int before, int after) { return before + after; };

    cache.Put('a', 1);
    cache.Put('b', 2);
    cache.Get('a');
    cache.Put('c', 3);
    cache.Put('a', 10);
    EXPECT_THAT(std::vector(cache.begin(), cache.end()), ElementsAre(std::pair('c', 3), std::pair('a', 11)));

    EXPECT_TRUE(cache.Remove('c', false));
    EXPECT_FALSE(cache.Remove('c', true));
    cache.Clear(true);
    EXPECT_EQ(events, "+a+b+c-b-a");
}

TEST(LRUCache, AClearThatAHandlerBreaksOffReportsNoEntryTwice)
{
    std::string removed;
    LRUCache<char, int> cache(3);
    cache.OnItemRemoved = [&](char key, int)
    {
        removed += key;
        if (key == 'b')
            throw std::runtime_error("in use");
    };
    for (auto const key : {'a', 'b', 'c'})
        cache.Put(key, 0);

    EXPECT_THROW(cache.Clear(true), std::runtime_error);
    EXPECT_EQ(cache.Count(), 1);
    cache.Clear(true);
    EXPECT_EQ(removed, "abc");
}

TEST_F(ResourceProviderTest, SharesOneLoadAndUnloadsEachValueOnce)
{
    auto first = Provider->Get('a');
    auto second = Provider->Get('a');
    Deliver(0, 1);
    EXPECT_EQ(first.Take().value(), second.Take().value());

    Trellis::Run(Provider->Get('b'));
    Deliver(1, 2);
    EXPECT_EQ(**Provider->Get('a').Take(), 1);
    Trellis::Run(Provider->Get('c'));
    Deliver(2, 3);
    EXPECT_THAT(Unloaded, ElementsAre(2));

    Trellis::Run(Provider->Get('d'));
    Provider.Reset();
    Deliver(3, 4);
    EXPECT_THAT(Unloaded, ElementsAre(2, 1, 3, 4));
}

TEST_F(ResourceProviderTest, AnInvalidatedLoadGivesNothingAndLeavesItsSuccessorAlone)
{
    auto first = Provider->Get('a');
    auto waiter = Provider->Get('a');
    Provider->Invalidate('a');
    EXPECT_FALSE(waiter.Take());
    EXPECT_TRUE(Tokens[0].IsCancelled());

    Trellis::Run(Provider->Get('a'));
    Deliver(0, 1);
    auto later = Provider->Get('a');
    Deliver(1, 2);

    EXPECT_FALSE(first.Take());
    EXPECT_EQ(**later.Take(), 2);
    EXPECT_THAT(Unloaded, ElementsAre(1));
}

TEST_F(ResourceProviderTest, LoadsAgainAfterAFailureOrAnEmptyValue)
{
    auto first = Provider->Get('a');
    auto waiter = Provider->Get('a');
    Loads[0].TrySetError(std::make_exception_ptr(std::runtime_error("offline")));
    EXPECT_THROW(first.Take(), std::runtime_error);
    EXPECT_THROW(waiter.Take(), std::runtime_error);

    auto empty = Provider->Get('a');
    Loads.at(1).TrySetResult(nullptr);
    EXPECT_FALSE(empty.Take());

    Trellis::Run(Provider->Get('a'));
    EXPECT_EQ(Loads.size(), 3);
}

TEST_F(ResourceProviderTest, AWaiterThatAsksAgainFindsTheValueCached)
{
    auto const askTwice = [](Ref<ResourceProvider<char, Picture>> provider) -> Task<Optional<Picture>>
    {
        co_await provider->Get('a');
        co_return co_await provider->Get('a');
    };
    Trellis::Run(Provider->Get('a'));
    auto waiter = askTwice(Provider);
    Deliver(0, 1);
    ASSERT_EQ(Loads.size(), 1);
    EXPECT_EQ(**waiter.Take(), 1);
}

TEST_F(ResourceProviderTest, ADisposedProviderLoadsNothing)
{
    Provider->Dispose();
    EXPECT_FALSE(Provider->Get('a').Take());
    EXPECT_THAT(Loads, testing::IsEmpty());
}

}
