/*
 * Tests paging against a server that answers when the test says so. The pager calls a source with
 * a cursor; the source records the cursor and leaves an open request, which Answer or Fail later
 * completes, oldest first. The pager then either publishes a new state or asks for another page,
 * and that request shows up in the same queue. Tests can so hold two requests open at once and
 * choose which one ends first.
 */
#include "ui/controls/lists/DataPager.h"

#include "engine/tasks/TaskSource.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

#include <deque>
#include <map>
#include <numeric>

namespace Corvelle::UI
{
namespace
{

using testing::ElementsAre;

// LastIndex is inclusive, and the next cursor is the number after it. It belongs to the rows read
// and not to those in Items, so a page can be empty and still lead on.
struct Page
{
    List<int> Items;
    int64_t StartIndex = 0;
    int64_t LastIndex = 0;
    bool HasNext = false;
};

// A server with the numbers from 0 to 6 in pages of two. The test decides when and how each request ends.
class DataPagerTest : public testing::Test
{
protected:
    struct Request
    {
        Page Answer;
        TaskSource<Result<Page>> Source;
    };

    // The answer is worked out when the page is asked for: cursor 4 gives 4 and 5 with more to
    // come, cursor 6 gives 6 alone and is the last. A sign of -1 turns the numbers negative, which
    // shows in the list which of two sources a page came from.
    DataPager<Page>::Source SourceOf(int sign)
    {
        return [this, sign](int64_t cursor)
        {
            m_cursors.push_back(cursor);
            std::vector<int> items;
            for (auto index = cursor; index < std::min<int64_t>(cursor + 2, 7); ++index)
                items.push_back(static_cast<int>(index) * sign);
            return m_open.emplace_back(Page{items, cursor, cursor + std::ssize(items) - 1, cursor + 2 < 7}).Source.Get();
        };
    }

    // The request is taken out of the queue before it is completed, because completing it can make
    // the pager ask for the next page at once and so add to m_open. Without an open request, at()
    // throws.
    Request TakeOldest()
    {
        auto request = m_open.at(0);
        m_open.pop_front();
        return request;
    }

    void Answer()
    {
        auto const request = TakeOldest();
        request.Source.TrySetResult(Ok(request.Answer));
    }

    // Ends the request with an error as its result. A source that throws is a different case and
    // has its own test.
    void Fail() { TakeOldest().Source.TrySetResult(Error()); }

    void FetchMore()
    {
        m_pager->FetchMore({m_listener.Get(), [this] { ++m_completions; }});
    }

    // Leaves the pager with count pages read and the records emptied, so a test counts from its
    // own first step. ReadPages(3) gives the numbers 0 to 5 with 6 as the next cursor. The restart
    // reads a page in any case, so 0 does not mean an unread pager.
    void ReadPages(int count)
    {
        Trellis::Run(m_pager->RestartAsync());
        Answer();
        for (int page = 1; page < count; ++page)
        {
            FetchMore();
            Answer();
        }
        m_cursors.clear();
        m_completions = 0;
    }

    PagedState<int> const& State() const { return m_pager->State(); }

    Owned<Object> m_owner = Make<Object>();
    Owned<Object> m_listener = Make<Object>();
    // The pager is made with its owner, so m_owner has to be declared above it. SourceOf merely
    // captures this here; m_open and m_cursors are used when a page is asked for, and may stand
    // below.
    Owned<DataPager<Page>> m_pager = Make<DataPager<Page>>(m_owner.Get(), SourceOf(1));
    std::deque<Request> m_open;
    std::vector<int64_t> m_cursors;
    int m_completions = 0;
};

TEST_F(DataPagerTest, PassesOverPagesWhoseRowsAreAllHidden)
{
    // Empties the rows but leaves LastIndex and HasNext as they were, as if each row of the page
    // had been filtered out.
    auto const answerHidden = [this]
    {
        m_open.front().Answer.Items = {};
        Answer();
    };
    Trellis::Run(m_pager->FetchAsync());
    answerHidden();
    EXPECT_TRUE(m_pager->State().IsLoading);
    Answer();
    EXPECT_THAT(m_pager->State().Items, ElementsAre(2, 3));

    FetchMore();
    answerHidden();
    // The hidden page at 4 leads straight to the one at 6 within the same call, so the callback
    // has to wait. The page at 6 is the last, and the call then completes although it brought no
    // rows.
    EXPECT_EQ(m_completions, 0);
    answerHidden();
    EXPECT_EQ(m_completions, 1);
    EXPECT_FALSE(m_pager->State().HasNext);
    EXPECT_THAT(m_cursors, ElementsAre(0, 2, 4, 6));
}

TEST_F(DataPagerTest, ReadsPageAfterPageAndCompletesEveryCallOnce)
{
    // Before the first load there is nothing to continue, so this completes without a request. The
    // same holds for the call made while the first page is still loading.
    FetchMore();
    auto first = m_pager->FetchAsync();
    EXPECT_FALSE(m_pager->FetchAsync().Take());
    FetchMore();
    EXPECT_EQ(m_completions, 2);
    Answer();
    EXPECT_TRUE(first.Take());

    for (int page = 0; page < 3; ++page)
    {
        FetchMore();
        FetchMore();
        EXPECT_TRUE(State().IsFetchingMore);
        Answer();
    }
    FetchMore();
    // Two early calls, two for each of the three pages and one after the end make nine. The two
    // calls for a page share one request, so each cursor occurs once.
    EXPECT_EQ(m_completions, 9);
    EXPECT_THAT(m_cursors, ElementsAre(0, 2, 4, 6));
    EXPECT_THAT(State().Items, ElementsAre(0, 1, 2, 3, 4, 5, 6));
    EXPECT_FALSE(State().HasNext);
}

TEST_F(DataPagerTest, ReloadsAsFarAsItHadReadDropsThePageOnItsWayAndPagesOn)
{
    ReadPages(2);
    FetchMore();
    Trellis::Run(m_pager->FetchAsync());
    // The oldest request is the page at cursor 4 from before the reload. Its caller is told that
    // it is over, but 4 and 5 are not appended.
    Answer();
    EXPECT_EQ(m_completions, 1);
    Answer();
    // Two pages had been read, so the reload needs two as well. Until the second is there, the old
    // list stays up and the pager counts as loading.
    EXPECT_THAT(State().Items, ElementsAre(0, 1, 2, 3));
    EXPECT_TRUE(State().IsLoading);
    Answer();
    FetchMore();
    Answer();
    EXPECT_THAT(m_cursors, ElementsAre(4, 0, 2, 4));
    EXPECT_THAT(State().Items, ElementsAre(0, 1, 2, 3, 4, 5));

    // With the argument 2, one answered page is enough to replace the six items.
    Trellis::Run(m_pager->FetchAsync(2));
    Answer();
    EXPECT_THAT(State().Items, ElementsAre(0, 1));
}

TEST_F(DataPagerTest, AFailedReloadOrChangeOfOrderKeepsListCursorAndSource)
{
    ReadPages(3);
    auto expected = State();
    expected.HasError = true;
    Trellis::Run(m_pager->FetchAsync());
    Answer();
    Fail();
    // The first page of the reload had arrived, but a reload that is half done leaves no trace
    // apart from HasError.
    EXPECT_EQ(State(), expected);
    Trellis::Run(m_pager->RestartAsync(SourceOf(-1)));
    Fail();
    EXPECT_EQ(State(), expected);
    FetchMore();
    Answer();
    // The failed restart must not have put its source in place: the next page brings 6, where the
    // negative source would have brought -6.
    EXPECT_EQ(State().Items.back(), 6);
}

TEST_F(DataPagerTest, PreviewsWhatIsKnownAsFarAsItWasRead)
{
    struct Case
    {
        int PagesRead;
        List<int> Known;
        List<int> Shown;
    };
    // A preview is cut to the number of items read: with four read, {9, 0, 1, 2, 3} loses its 3.
    // Before the first page it shows nothing, and {0, 1} or an empty list leaves the four items
    // standing. Once the last page has been read there is no cut, so eight known items are all
    // shown.
    for (auto const& each : std::vector<Case>{
             {0, {7}, {}},
             {2, {9, 0, 1, 2, 3}, {9, 0, 1, 2}},
             {2, {0, 2, 3}, {0, 2, 3}},
             {2, {0, 1}, {0, 1, 2, 3}},
             {2, {}, {0, 1, 2, 3}},
             {4, {9, 0, 1, 2, 3, 4, 5, 6}, {9, 0, 1, 2, 3, 4, 5, 6}},
         })
    {
        m_pager = Make<DataPager<Page>>(m_owner.Get(), SourceOf(1));
        if (each.PagesRead > 0)
            ReadPages(each.PagesRead);
        m_pager->Preview(each.Known);
        EXPECT_EQ(State().Items.Items(), each.Shown.Items());
    }
}

TEST_F(DataPagerTest, TheNewestRestartWinsWhicheverAnswersFirst)
{
    Trellis::Run(m_pager->FetchAsync());
    Trellis::Run(m_pager->RestartAsync(SourceOf(-1)));
    // Puts the restart's request first, so the newer answer arrives before the older one, which
    // must then be dropped.
    std::swap(m_open[0], m_open[1]);
    Answer();
    Answer();
    FetchMore();
    Answer();
    EXPECT_THAT(State().Items, ElementsAre(0, -1, -2, -3));
}

TEST_F(DataPagerTest, AFailedPageIsAskedForAgainOrEndsTheList)
{
    for (auto const policy : {AfterFailedPage::AskAgain, AfterFailedPage::Stop})
    {
        m_pager = Make<DataPager<Page>>(m_owner.Get(), SourceOf(1), policy);
        ReadPages(1);
        FetchMore();
        Fail();
        EXPECT_EQ(m_completions, 1);
        // A failed further page is not an error of the list. What the policy decides is HasNext,
        // and with it whether FetchMore will ask again.
        EXPECT_FALSE(State().HasError);
        EXPECT_EQ(State().HasNext, policy == AfterFailedPage::AskAgain);
    }
}

TEST_F(DataPagerTest, ASourceThatThrowsOrIsCancelledLeavesNoFlagSet)
{
    Trellis::Testing::LogCapture const log;
    Trellis::Run(m_pager->FetchAsync());
    TakeOldest().Source.TrySetError(std::make_exception_ptr(std::runtime_error("broken")));
    // The exception counts as a failed load, and IsLoading is off again. Cancelling, further down,
    // ends the call as well but sets no error.
    EXPECT_EQ(State(), (PagedState<int>{.HasError = true}));

    ReadPages(1);
    FetchMore();
    TakeOldest().Source.TrySetCanceled();
    EXPECT_FALSE(State().IsFetchingMore || State().HasError);
    EXPECT_EQ(m_completions, 1);
}

TEST_F(DataPagerTest, StopsAtACursorThatStandsStillAndWhenItsOwnerIsGone)
{
    ReadPages(3);
    Trellis::Run(m_pager->FetchAsync());
    // A last index of -1 makes 0 the next cursor, the one just asked for. Following it would ask
    // for the same page for ever, so the pager stops and clears HasNext in spite of the answer.
    m_open[0].Answer = {.LastIndex = -1, .HasNext = true};
    Answer();
    EXPECT_FALSE(State().IsLoading || State().HasNext);

    ReadPages(3);
    Trellis::Run(m_pager->FetchAsync());
    m_owner.Reset();
    Answer();
    // Three pages had been read, so the reload would now ask for its second. With the owner gone
    // it asks for nothing more.
    EXPECT_TRUE(m_open.empty());
}

// Reads every page of a list with the numbers from 0 to 4, reloads it, and gives the cursors that were asked for.
template<class OtherPage>
std::vector<int64_t> CursorsOfReadingAndReloading(std::function<OtherPage(int64_t)> pageAt)
{
    std::vector<int64_t> cursors;
    auto const owner = Make<Object>();
    auto const pager = Make<DataPager<OtherPage>>(
        owner.Get(), [&](int64_t cursor) { return Task<Result<OtherPage>>::Completed(Ok(pageAt(cursors.emplace_back(cursor)))); });
    // The source answers at once, so each call is finished before the next. With pages 0, 1 and 2
    // the calls ask for 0, then 1, then 0 and 1 again, then 2, then nothing as the end is reached,
    // then 0, 1 and 2.
    Trellis::Run(pager->FetchAsync());
    pager->FetchMore();
    Trellis::Run(pager->FetchAsync());
    pager->FetchMore();
    pager->FetchMore();
    Trellis::Run(pager->FetchAsync());
    EXPECT_THAT(pager->State().Items.Items(), ElementsAre(0, 1, 2, 3, 4));
    return cursors;
}

TEST(DataPager, ReloadsAsFarAsItHadReadByPageNumberAndByHandedOnCursor)
{
    std::vector<int> const items[] = {{0, 1}, {2, 3}, {4}};
    struct Numbered
    {
        List<int> Items;
        int Index = 0;
        bool HasNext = false;
    };
    auto const byNumber = [&](int64_t page) { return Numbered{items[page], static_cast<int>(page), page < 2}; };
    // The page type has to be named, as it cannot be deduced from a lambda passed for a
    // std::function.
    EXPECT_THAT(CursorsOfReadingAndReloading<Numbered>(byNumber), ElementsAre(0, 1, 0, 1, 2, 0, 1, 2));

    // The cursors are ids, newest first.
    struct Chained
    {
        List<int> Items;
        std::optional<int64_t> NextCursor;
    };
    // The page without a NextCursor is the last. These cursors cannot be computed from a position,
    // so a reload has to follow the chain anew from 0.
    std::map<int64_t, Chained> const chain{{0, {items[0], 90}}, {90, {items[1], 70}}, {70, {items[2]}}};
    auto const byCursor = [&](int64_t cursor) { return chain.at(cursor); };
    EXPECT_THAT(CursorsOfReadingAndReloading<Chained>(byCursor), ElementsAre(0, 90, 0, 90, 70, 0, 90, 70));
}

}
}
