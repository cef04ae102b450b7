/*
 * Drives a list presenter page by page and checks which cursors it asks for, which row counts a
 * view would draw and which callbacks come back. ScriptedPages holds a request until the test
 * calls Answer or Fail, so the tests decide what happens while one is open. WithPresenter adds
 * this set-up to a plain fixture for paging and to a signed-in one for reading episodes.
 */
#include "screens/browse/lists/BaseViewPresenter.h"

#include "tests/engine/support/LogCapture.h"
#include "tests/screens/support/ScriptedPages.h"
#include "tests/screens/support/SignedInFixture.h"
#include "ui/dialogs/NoticePopup.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{

template<class Base>
class WithPresenter : public Base
{
protected:
    WithPresenter()
    {
        m_presenter->State().Subscribe(m_view.Get(),
            [this](BaseInternalState const& state)
            {
                // Skips states that are still incomplete and repeats of the last state. After Load
                // clears the list, the next complete state counts even if it equals the last.
                if (state.IsCompleteLoading && (m_rendered.empty() || m_last != state))
                    m_rendered.push_back(state.Novels.Count());
                m_last = state;
            });
    }

    BaseInternalState const& State() const { return m_presenter->State().Value(); }
    void FetchMore()
    {
        m_presenter->FetchMore({m_view.Get(), [this] { ++m_completions; }});
    }

    // Reads that many pages of up to 20 rows and then clears the records, so a test sees its own
    // requests alone. With enough rows at the source, Load(2) leaves 40.
    void Load(int pages)
    {
        Trellis::Run(m_presenter->Fetch());
        m_pages.Answer();
        for (int page = 1; page < pages; ++page)
        {
            FetchMore();
            m_pages.Answer();
        }
        m_pages.Cursors.clear();
        m_rendered.clear();
        m_completions = 0;
    }

    ScriptedPages m_pages;
    Owned<Object> m_view = Make<Object>();
    // Declared after m_pages, whose Source it takes on construction. The this-> is needed because
    // m_service belongs to a base that depends on the template parameter.
    Owned<BaseViewPresenter> m_presenter = Make<BaseViewPresenter>(this->m_service, m_pages.Source());
    std::vector<int> m_rendered; // The number of rows of each state that a view would render.
    BaseInternalState m_last;
    int m_completions = 0;
};

using BaseViewPresenterTest = WithPresenter<UI::Testing::UIFixture>;
using BaseViewPresenterReadTest = WithPresenter<SignedInFixture>;

TEST_F(BaseViewPresenterTest, PagesOnUntilTheSourceEnds)
{
    m_pages.Total = 45;
    Trellis::Run(m_presenter->Fetch());
    EXPECT_TRUE(State().IsLoading);
    m_pages.Answer();
    for (int request = 0; request < 3; ++request)
    {
        FetchMore();
        // The third call asks for nothing, as the page at cursor 40 brought the last 5 of 45 rows;
        // its callback still runs.
        if (m_pages.IsAsked())
            m_pages.Answer();
    }

    EXPECT_THAT(m_pages.Cursors, ElementsAre(0, 20, 40));
    EXPECT_THAT(m_rendered, ElementsAre(20, 40, 45));
    EXPECT_EQ(State().Novels.back()->Id, 45);
    EXPECT_FALSE(State().HasNext);
    EXPECT_EQ(m_completions, 3);
}

TEST_F(BaseViewPresenterTest, AnEmptyFirstPageIsAFinishedList)
{
    m_pages.Total = 0;
    Trellis::Run(m_presenter->Fetch());
    m_pages.Answer();
    EXPECT_THAT(m_rendered, ElementsAre(0));
}

TEST_F(BaseViewPresenterTest, AsksForNoFurtherPageWhileOneIsAwaited)
{
    FetchMore();
    EXPECT_EQ(m_completions, 1) << "before the first page";
    Load(1);

    FetchMore();
    FetchMore();
    // The second call completes at once without a request, while the first waits for the answer.
    // The call during the reload brings the count to 3.
    EXPECT_EQ(m_completions, 1);
    m_pages.Answer();
    m_presenter->Refetch(0);
    FetchMore();
    EXPECT_EQ(m_completions, 3);
    EXPECT_THAT(m_pages.Cursors, ElementsAre(20, 0));
}

TEST_F(BaseViewPresenterTest, AFurtherPageThatFailedIsAskedForAgain)
{
    Load(1);
    FetchMore();
    m_pages.Fail();
    // A failed further page sets no error and leaves the cursor at 20, so the next call repeats
    // the request.
    EXPECT_FALSE(State().HasError);
    EXPECT_EQ(m_completions, 1);

    FetchMore();
    m_pages.Answer();
    EXPECT_THAT(m_pages.Cursors, ElementsAre(20, 20));
    EXPECT_THAT(m_rendered, ElementsAre(40));
}

TEST_F(BaseViewPresenterTest, AFailedFirstPageKeepsTheRowsAndTheyPageOn)
{
    Load(1);
    auto const rows = State().Novels;
    auto const fetch = m_presenter->Fetch();
    m_pages.Fail();
    // The failure shows in the state, not in the task, which succeeds.
    EXPECT_EQ(fetch.Status(), TaskStatus::Succeeded);
    EXPECT_EQ(State().Novels, rows);
    EXPECT_FALSE(State().IsLoading);

    FetchMore();
    m_pages.Answer();
    Trellis::Run(m_presenter->Fetch());
    m_pages.Answer();
    EXPECT_THAT(m_rendered, ElementsAre(40, 20));
    EXPECT_TRUE(State().HasError);
}

TEST_F(BaseViewPresenterTest, ReloadsAsFarAsItIsAskedAndHasRead)
{
    struct Case
    {
        int Count;
        int Total;
        std::vector<int64_t> Cursors;
        int Rows;
    };
    // After 40 rows have been read, 0 reloads 40, 20 reloads one page and 99 is held to the 40.
    // With 7 rows left at the source, the first page ends the reload.
    for (auto const& [count, total, cursors, rows] :
        {Case{0, 100, {0, 20}, 40}, {20, 100, {0}, 20}, {99, 100, {0, 20}, 40}, {0, 7, {0}, 7}})
    {
        // Restored each round, as Load(2) needs two full pages.
        m_pages.Total = 100;
        Load(2);
        m_pages.Total = total;
        m_presenter->Refetch(count);
        while (m_pages.IsAsked())
            m_pages.Answer();
        EXPECT_EQ(m_pages.Cursors, cursors);
        EXPECT_THAT(m_rendered, ElementsAre(40, rows)) << "the old rows with the loading row, then the new ones";
    }
}

TEST_F(BaseViewPresenterTest, AReloadThatFailsHalfwayKeepsTheOldRows)
{
    Load(2);
    auto const rows = State().Novels;
    m_presenter->Refetch(0);
    m_pages.Answer();
    // The first new page has arrived by now, so the old rows show that a reload replaces the list
    // once it is complete, not page by page.
    m_pages.Fail();
    EXPECT_EQ(State().Novels, rows);
    EXPECT_EQ(State().NextCursorIndex, 40);
    EXPECT_TRUE(State().HasError);
    EXPECT_FALSE(State().IsLoading);
}

TEST_F(BaseViewPresenterTest, ALatePageOfTheFormerSourceIsDropped)
{
    Load(1);
    FetchMore();
    ScriptedPages others;
    others.FirstId = 501;
    m_presenter->SetOnFetchAsync(others.Source());
    Trellis::Run(m_presenter->Fetch());
    others.Answer();
    // The former source answers last. Its rows are dropped, but the callback of the call that
    // asked for them still runs once.
    m_pages.Answer();

    EXPECT_THAT(m_rendered, ElementsAre(20));
    EXPECT_EQ(State().Novels.front()->Id, 501);
    EXPECT_EQ(m_completions, 1);
}

TEST_F(BaseViewPresenterTest, DoesNothingOnceItIsRetired)
{
    Load(1);
    FetchMore();
    m_presenter->Retire();
    m_pages.Answer();

    // Cleared so that the count covers the calls after Retire, whose callbacks no longer run.
    m_completions = 0;
    FetchMore();
    m_presenter->Refetch(0);
    m_presenter->Read(1, 101, true);
    EXPECT_TRUE(m_presenter->Fetch().IsDone());
    EXPECT_THAT(m_pages.Cursors, ElementsAre(20));
    EXPECT_THAT(m_rendered, IsEmpty());
    EXPECT_EQ(m_completions, 0);
}

TEST_F(BaseViewPresenterReadTest, FetchesWhatTheReaderOwnsAndThenTheEpisode)
{
    Load(1);
    m_presenter->Read(Sample::knightNovel, Sample::Episode(Sample::knightNovel, 1), true);
    FetchMore();
    EXPECT_THAT(m_pages.Cursors, IsEmpty()) << "a read keeps the list busy";
    Settle();

    EXPECT_EQ(State().SelectedNovel->Id, Sample::knightNovel);
    EXPECT_EQ(State().OwnSubscriptionPass.Type, SubscriptionPassType::Premium);
    EXPECT_NE(State().OwnSharedTickets, OwnSharedTicketsModel());
    EXPECT_FALSE(State().IsLoading);
    // The read may redraw the list, but with the same 20 rows each time.
    EXPECT_THAT(m_rendered, testing::Each(20));
    EXPECT_THAT(m_server.TakeRequests(), testing::Contains("GET /content/novel/episode"));
}

TEST_F(BaseViewPresenterReadTest, AFailedRequestEndsTheReadAndFreesTheList)
{
    for (auto const* const request : {"GET /content/novel/record", "GET /user/ticket/count", "GET /user/tickets/general"})
    {
        SCOPED_TRACE(request);
        // A new presenter each round, as an error left by the round before would satisfy the
        // check.
        auto const presenter = Make<BaseViewPresenter>(m_service, m_pages.Source());
        m_server.FailNext(request);
        presenter->Read(Sample::rainNovel, Sample::Episode(Sample::rainNovel, 1), true);
        Settle();
        EXPECT_TRUE(presenter->State()->HasError);
        EXPECT_FALSE(presenter->State()->IsLoading);
        EXPECT_FALSE(presenter->State()->SelectedNovel);
        EXPECT_THAT(m_server.TakeRequests(), testing::Not(testing::Contains("GET /content/novel/episode")));
    }
}

TEST_F(BaseViewPresenterReadTest, TurnsAnUnverifiedReaderAwayFromAnAdultNovel)
{
    SignIn(Sample::newReader);
    m_presenter->Read(Sample::forestNovel, Sample::Episode(Sample::forestNovel, 1), true);
    Settle();

    // A refusal is answered by a notice and does not count as an error; the read ends with nothing
    // selected.
    ASSERT_EQ(m_service->Popups().size(), 1u);
    EXPECT_EQ(m_service->Popups().front()->ParameterAs<NoticeUIParameter>().MessageText, "COMMON_TEXT_ADULT_UNDER_19_DENINED");
    EXPECT_FALSE(State().SelectedNovel);
    EXPECT_FALSE(State().IsLoading);
    EXPECT_FALSE(State().HasError);
}

}

}
