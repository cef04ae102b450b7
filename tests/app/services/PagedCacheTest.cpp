#include "app/services/caches/PagedCache.h"
#include "core/Shared.h"
#include "engine/tasks/Frame.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>
#include <numeric>

namespace Plumvine::Services
{

namespace
{

using testing::ElementsAre;
using testing::UnorderedElementsAreArray;
using Trellis::Testing::Await;

struct Row
{
    int64_t Id = 0;
    int64_t Place = 0;
};

struct Page
{
    List<Shared<Row>> Items;
    int64_t Count = 0;
    int64_t StartIndex = 0;
    int64_t LastIndex = 0;
    bool HasNext = false;
};

using RowCache = PagedCache<Page, &Page::HasNext, &Page::Count>;
using Ids = std::vector<int64_t>;
using Requests = std::vector<std::pair<int64_t, int>>;

Ids Sequence(int64_t first, int count)
{
    Ids ids(static_cast<size_t>(count));
    std::iota(ids.begin(), ids.end(), first);
    return ids;
}

Ids IdsOf(Page const& page)
{
    return ToVector(page.Items | std::views::transform([](auto const& row) { return row->Id; }));
}

// A list on a server, and the cache in front of it.
class PagedList : public Object
{
public:
    PagedList(int serverRows, int cachedRows)
    {
        for (auto const id : Sequence(0, serverRows))
            Server.push_back({id, id * 10});
        if (cachedRows > 0)
            Cache->StartWith(Reply(0, cachedRows), Network::Freshness::Now());
    }

    std::vector<Row> Server;
    Requests Asked;
    int MaximumCount = 1000;
    bool Fails = false;
    Owned<RowCache> Cache
        = Make<RowCache>([](Shared<Row> const& first, Shared<Row> const& second) { return first->Place < second->Place; });

    Task<Result<Page>> Read(int64_t cursor, int count, Ask ask = Ask::IfMissing)
    {
        return Cache->Read(cursor, count, [this](int64_t from, int missing) { return Fetch(from, missing); }, ask);
    }

    // What a screen shows that pages on to the end.
    Ids ReadFrom(int64_t cursor, int count)
    {
        Ids ids;
        for (auto hasNext = true; hasNext;)
        {
            auto const page = Await(Read(cursor, count)).Value();
            std::ranges::copy(IdsOf(page), std::back_inserter(ids));
            cursor = page.LastIndex + 1;
            hasNext = page.HasNext;
        }
        return ids;
    }

    Row PutOnServer(Row row)
    {
        RemoveFromServer(row.Id);
        Server.insert(std::ranges::upper_bound(Server, row.Place, {}, &Row::Place), row);
        return row;
    }

    int64_t RemoveFromServer(int64_t id)
    {
        std::erase_if(Server, [id](Row const& row) { return row.Id == id; });
        return id;
    }

    Ids ServerIds() const { return ToVector(Server | std::views::transform(&Row::Id)); }

private:
    Page Reply(int64_t from, int count) const
    {
        std::vector<Shared<Row>> rows;
        for (auto index = from; index < std::min(from + std::min(count, MaximumCount), std::ssize(Server)); ++index)
            rows.emplace_back(Server[static_cast<size_t>(index)]);
        auto const end = from + std::ssize(rows);
        return {rows, std::ssize(Server), from, end - 1, end < std::ssize(Server)};
    }

    Task<Result<Page>> Fetch(int64_t from, int count)
    {
        Asked.emplace_back(from, count);
        auto const page = Reply(from, count);
        co_await Frame::Next();
        if (Fails)
            co_return Error();
        co_return Ok(page);
    }
};

TEST(PagedCache, AsksOnlyForWhatAPageLacks)
{
    using enum Ask;
    struct Case
    {
        int Server;
        int Cached;
        int64_t Cursor;
        int Count;
        Services::Ask Ask;
        Requests Asked;
        Ids Rows;
        int64_t LastIndex;
        bool HasNext;
        int64_t Total;
    };
    for (auto const& each : std::vector<Case>{
             {50, 20, 0, 20, IfMissing, {}, Sequence(0, 20), 19, true, 20},
             {10, 10, 0, 10, IfMissing, {}, Sequence(0, 10), 9, true, 10},
             {12, 12, 0, 20, IfMissing, {{12, 8}}, Sequence(0, 12), 11, false, 12},
             {10, 10, 10, 10, IfMissing, {{10, 10}}, {}, 10, false, 10},
             {50, 15, 10, 10, IfMissing, {{15, 5}}, Sequence(10, 10), 19, true, 50},
             {50, 3, 10, 10, IfMissing, {{3, 17}}, Sequence(10, 10), 19, true, 50},
             {60, 20, 40, 20, IfMissing, {{20, 40}}, Sequence(40, 20), 59, false, 60},
             {0, 0, 0, 10, IfMissing, {{0, 10}}, {}, 0, false, 0},
             {3, 0, -7, 10, IfMissing, {{0, 10}}, Sequence(0, 3), 2, false, 3},
             {50, 0, 0, 0, IfMissing, {}, {}, 0, false, 0},
             {50, 20, 15, 10, IfOutdated, {}, Sequence(15, 5), 19, true, 20},
             {50, 20, 20, 10, IfOutdated, {}, {}, 20, false, 20},
             {25, 20, 10, 10, Afresh, {{20, 10}}, Sequence(10, 10), 19, true, 25},
         })
    {
        SCOPED_TRACE(fmt::format("{} of {} cached, {} from {}", each.Cached, each.Server, each.Count, each.Cursor));
        auto const list = Make<PagedList>(each.Server, each.Cached);
        auto const page = Await(list->Read(each.Cursor, each.Count, each.Ask)).Value();
        EXPECT_EQ(list->Asked, each.Asked);
        EXPECT_EQ(IdsOf(page), each.Rows);
        EXPECT_EQ(std::tuple(page.StartIndex, page.LastIndex, page.HasNext, page.Count),
            std::tuple(each.Cursor, each.LastIndex, each.HasNext, each.Total));
    }
}

TEST(PagedCache, ReadsAListOfItsOwnerAgainAfterAMinuteAndPagesOnFromThere)
{
    auto const list = Make<PagedList>(25, 20);
    auto const read = [&](int64_t cursor) { return IdsOf(Await(list->Read(cursor, 10, Ask::UnlessJustRead)).Value()); };
    list->RemoveFromServer(3);
    EXPECT_EQ(read(0), Sequence(0, 10));
    EXPECT_THAT(list->Asked, testing::IsEmpty());
    AdvanceWallClock(TimeSpan::FromMinutes(1));
    list->Fails = true;
    EXPECT_EQ(read(0), Sequence(0, 10));
    list->Fails = false;
    EXPECT_EQ(read(0).back(), 10);
    AdvanceWallClock(TimeSpan::FromMinutes(1));
    EXPECT_EQ(read(10), Sequence(11, 10));
    EXPECT_EQ(list->Asked, (Requests{{0, 10}, {0, 10}, {10, 10}}));
}

TEST(PagedCache, FollowsOwnChangesWithoutReadingAgain)
{
    struct Case
    {
        char const* Name;
        void (*Change)(PagedList&);
        int64_t NextRequestFrom;
    };
    for (auto const& each :
        std::vector<Case>{
            {"fetched singly from beyond", [](PagedList& list) { list.Cache->Put(list.Server[17], {}); }, 10},
            {"made at the top", [](PagedList& list) { list.Cache->Add(list.PutOnServer({99, -5})); }, 11},
            {"made beyond", [](PagedList& list) { list.Cache->Add(list.PutOnServer({99, 155})); }, 10},
            {"moved within", [](PagedList& list) { list.Cache->Put(list.PutOnServer({7, 15}), {}); }, 10},
            {"moved out", [](PagedList& list) { list.Cache->Put(list.PutOnServer({2, 155}), {}); }, 9},
            {"moved in", [](PagedList& list) { list.Cache->Put(list.PutOnServer({17, 15}), {}); }, 11},
            {"the last one changed in place", [](PagedList& list) { list.Cache->Put(list.Server[9], {}); }, 10},
            {"deleted within", [](PagedList& list) { list.Cache->Remove(list.RemoveFromServer(3)); }, 9},
            {"deleted beyond", [](PagedList& list) { list.Cache->Remove(list.RemoveFromServer(17)); }, 10},
        })
    {
        SCOPED_TRACE(each.Name);
        auto const list = Make<PagedList>(25, 10);
        each.Change(*list);
        EXPECT_EQ(list->ReadFrom(0, 30), list->ServerIds());
        EXPECT_THAT(list->Asked, ElementsAre(testing::Key(each.NextRequestFrom)));
    }
}

TEST(PagedCache, ShowsEveryRowOnceAfterChangesFromElsewhere)
{
    struct Case
    {
        char const* Name;
        void (*Change)(PagedList&);
        Ids GoneButSeen = {};
    };
    for (auto const maximumCount : {1000, 4})
    {
        for (auto const& each :
            std::vector<Case>{
                {"a new first row", [](PagedList& list) { list.PutOnServer({99, -5}); }},
                {"a row rises", [](PagedList& list) { list.PutOnServer({20, -5}); }},
                {"a row goes", [](PagedList& list) { list.RemoveFromServer(3); }, {3}},
                {"more new rows than a page",
                    [](PagedList& list) { std::ranges::for_each(Sequence(100, 23), [&](auto id) { list.PutOnServer({id, -id}); }); }},
            })
        {
            SCOPED_TRACE(fmt::format("{}, at most {} a reply", each.Name, maximumCount));
            auto const list = Make<PagedList>(25, 10);
            list->MaximumCount = maximumCount;
            each.Change(*list);

            auto expected = list->ServerIds();
            std::ranges::copy(each.GoneButSeen, std::back_inserter(expected));
            EXPECT_THAT(list->ReadFrom(0, 10), UnorderedElementsAreArray(expected));
            EXPECT_EQ(list->ReadFrom(0, 10), list->ServerIds());
        }
    }
}

TEST(PagedCache, FindsChangesThatCancelOutWhenTheListIsOpenedAgain)
{
    struct Case
    {
        char const* Name;
        int Rows;
        int64_t PlaceOfNewRow;
        Ids GoneButSeen;
    };
    for (auto const& each : std::vector<Case>{
             {"both among the cached rows", 35, -5, {3}},
             {"the new one beyond them", 35, 999, {3}},
             {"a list that was paged to its end", 15, -5, {3}},
             {"less than a page", 6, -5, {}},
         })
    {
        SCOPED_TRACE(each.Name);
        auto const list = Make<PagedList>(each.Rows, 0);
        Await(list->Read(0, 10));
        Await(list->Read(10, 10));
        list->RemoveFromServer(3);
        list->PutOnServer({99, each.PlaceOfNewRow});
        list->Asked.clear();

        auto expected = list->ServerIds();
        std::ranges::copy(each.GoneButSeen, std::back_inserter(expected));
        EXPECT_THAT(list->ReadFrom(0, 10), UnorderedElementsAreArray(expected));
        EXPECT_EQ(std::ranges::count(list->Asked, 0, &Requests::value_type::first), 1);
        EXPECT_EQ(list->ReadFrom(0, 10), list->ServerIds());
    }
}

TEST(PagedCache, DropsRepliesThatNoLongerFit)
{
    auto const list = Make<PagedList>(25, 10);
    auto first = list->Read(10, 10);
    auto second = list->Read(10, 10);
    EXPECT_EQ(IdsOf(Await(std::move(first)).Value()), Sequence(10, 10));
    EXPECT_EQ(IdsOf(Await(std::move(second)).Value()), Sequence(10, 10));
    EXPECT_EQ(list->Asked.size(), 2);

    // Nothing but its time tells that this one begins in the middle.
    auto const cleared = Make<PagedList>(25, 10);
    auto overtaken = cleared->Read(20, 10);
    cleared->Cache->Clear();
    EXPECT_EQ(IdsOf(Await(std::move(overtaken)).Value()), Sequence(20, 5));
    EXPECT_EQ(cleared->ReadFrom(0, 10), cleared->ServerIds());
}

TEST(PagedCache, KeepsItsRowsWhenARequestFails)
{
    auto const list = Make<PagedList>(25, 10);
    list->Fails = true;
    EXPECT_FALSE(Await(list->Read(5, 10)).IsOk());
    EXPECT_EQ(IdsOf(Await(list->Read(0, 10)).Value()), Sequence(0, 10));

    // Also when it is the one that reads a changed list again.
    list->Fails = false;
    list->RemoveFromServer(3);
    list->Asked.clear();
    auto page = list->Read(10, 10);
    Trellis::Testing::StepUntil([&] { return list->Asked.size() == 2; });
    list->Fails = true;
    EXPECT_FALSE(Await(std::move(page)).IsOk());
    EXPECT_EQ(IdsOf(Await(list->Read(0, 10)).Value()), Sequence(0, 10));

    // A list that had ended is asked for more, and stands as it is meanwhile.
    auto const ended = Make<PagedList>(5, 5);
    ended->Fails = true;
    EXPECT_EQ(IdsOf(Await(ended->Read(0, 10)).Value()), Sequence(0, 5));
    EXPECT_FALSE(Await(ended->Read(0, 10, Ask::Afresh)).IsOk());
}

TEST(PagedCache, StopsAtAServerThatIgnoresTheCursor)
{
    auto const cache = Make<RowCache>();
    auto requests = 0;
    auto const fetch = [&](int64_t, int)
    {
        ++requests;
        return Task<Result<Page>>::Completed(Ok(Page{.Items = {Row{1}, Row{2}}, .HasNext = true}));
    };
    EXPECT_THAT(IdsOf(Await(cache->Read(0, 10, fetch)).Value()), ElementsAre(1, 2));
    EXPECT_EQ(requests, 2);
}

}

}
