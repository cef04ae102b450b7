/*
 * Tests the scrolling list from its layout up to real input. Items given to the adapter are bound
 * to recycled rows, nearness to the end calls OnEndReached, and a pull at the top calls
 * OnPullToRefresh. Each of these hands over to something that finishes later, a callback or a
 * task, so most of the tests check what the list shows in between. The last ones cover the pages
 * that hold such lists side by side. Input starts at points counted from the top of the screen,
 * while movements count upwards.
 */
#include "ui/controls/lists/SimpleListView.h"

#include "engine/controls/Button.h"
#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/tasks/TaskSource.h"
#include "tests/engine/support/Drags.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/controls/lists/PullToRefreshGizmoComponent.h"
#include "ui/controls/lists/SimplePageAdapter.h"
#include "ui/controls/lists/SimplePageView.h"
#include "ui/controls/lists/SimplePageViewPresenter.h"
#include "ui/controls/lists/StickyHeader.h"

namespace Corvelle::UI::Testing
{
namespace
{

using testing::ElementsAre;

UI_VIEW(NumberRow, SimpleListViewParameter, "Test/NumberRow");

// Drawn counts the bindings of this one row object, so a test can tell a row that was bound again
// from one left alone.
class NumberRow final : public SimpleListItemView<int>
{
public:
    int Drawn = 0;

private:
    void UpdateUI() override { ++Drawn; }
};

using NumberAdapter = SimpleListAdapter<int, NumberRow>;

// Adds nothing to the template; it gives it a plain name that can be registered and used as a tag
// in a layout.
class NumberList final : public SimpleListView<int, NumberRow>
{
};

TRELLIS_COMPONENT(NumberRow);
TRELLIS_COMPONENT(NumberAdapter);
TRELLIS_COMPONENT(NumberList);

// Gives first up to first + count - 1, and an empty list for a count of 0.
List<int> Numbers(int first, int count)
{
    return ToList(std::views::iota(first, first + count));
}

// The tests' figures come from here: a viewport of 1000, rows of 100 with gaps of 10 and so 110
// apart, padding of 20 above and 30 below, and the end reported from a distance of 100.
constexpr std::string_view listLayout = R"(
    <NumberList left="0" right="0" top="0" height="1000">
      <NumberAdapter field="m_adapter" style="paged-list" with="PullToRefresh" onEndReachedThreshold="100" spacing="10" padding="20 0 30" fill="">
        <Include layout="Screens/Common/List/PullIndicator"/>
      </NumberAdapter>
      <Include layout="Controls/EmptyDataView" field="m_emptyData"/>
    </NumberList>)";

class SimpleListViewTest : public UIFixture
{
protected:
    SimpleListViewTest()
    {
        DefineLayout("Test/NumberRow", R"(<NumberRow height="100"/>)");
        m_view = ShowOnCanvas(listLayout)->FindDown<NumberList>();
    }

    ISimpleListAdapter<int>& Adapter() const { return m_view->Adapter(); }
    bool ShowsEmptyView() const { return m_view->EmptyData()->Node().IsActive(); }
    bool ShowsPull() const { return m_view->Node().FindDown<PullToRefreshGizmoComponent>()->Node().IsActive(); }
    // The loading row follows the last item, so it is found by the index one past the items. Its
    // size is 0 while it is hidden.
    float LoadingRowSize() const { return Adapter().ItemSize(Adapter().RowOfItem(Adapter().Items().Count())); }

    // Holders whose root is not a NumberRow are passed over, so the result lists the visible items
    // alone, from the top down.
    std::vector<NumberRow*> Rows() const
    {
        std::vector<NumberRow*> rows;
        for (auto const& holder : Adapter().VisibleRows())
        {
            if (auto const row = holder->Root().Find<NumberRow>())
                rows.push_back(row.Get());
        }
        return rows;
    }

    // Keeps each callback instead of calling it, so a page stays on its way until the test ends
    // it. Calling one without setting new items stands for a page that failed.
    void SetUpCountingEnds()
    {
        // A presenter publishes that it is fetching, and its screen sets the same list again.
        auto const fetchMore = [this](Callback<> const& done)
        {
            m_ends.push_back(done);
            Adapter().SetItems(List<int>(Adapter().Items()));
        };
        m_view->OnSetup(SimpleListViewParameter{.OnEndReached = {m_view.Get(), fetchMore}});
    }

    void ScrollBy(double distance) const
    {
        Adapter().ScrollBy(distance);
        StepFrames(2);
    }

    // Starts near the top and moves down by 700, far enough to set off a refresh.
    static void Pull() { DragSlowly(At(540, 100), {0, -700}); }

    Ref<NumberList> m_view;
    std::vector<Callback<>> m_ends;
};

struct NumberPage
{
    List<int> Items;
    int64_t StartIndex = 0;
    int64_t LastIndex = 0;
    bool HasNext = false;
};

// A server whose requests take a tenth of a second and whose every seventeenth fails. Cursors
// count from 0 whatever First is, so after a change of First the same cursor brings other numbers.
struct NumberServer final : Object
{
    Task<Result<NumberPage>> GetAsync(int cursor)
    {
        // Counted before the wait, so that it is the order of the requests that decides which one
        // fails, not the order in which they end.
        auto const fails = ++Requests % 17 == 0;
        co_await Delay(0.1);
        if (fails)
            co_return Error();
        // At cursor 200 of 250 this gives 50 and no next page. With a Total of 0 the count is 0
        // and LastIndex is -1.
        auto const count = std::clamp(Total - cursor, 0, 100);
        co_return Ok(NumberPage{Numbers(First + cursor, count), cursor, cursor + count - 1, cursor + count < Total});
    }

    Task<> RestartAsync() { co_await Pager->RestartAsync(); }

    int First = 0;
    int Total = 10000;
    int Requests = 0;
    Owned<DataPager<NumberPage>> Pager
        = Make<DataPager<NumberPage>>(this, [this](int64_t cursor) { return GetAsync(static_cast<int>(cursor)); });
};

TEST_F(SimpleListViewTest, TenThousandRowsPageRefreshAndEmptyWithoutALostOrDoubledRow)
{
    auto const server = Make<NumberServer>();
    m_view->OnSetup(SimpleListViewParameter{
        .OnEndReached = {server.Get(), [&](Callback<> done) { server->Pager->FetchMore(done); }},
        .OnPullToRefresh = [&](PullToRefreshDirection, CancellationToken const&) { return server->RestartAsync(); },
        .Empty = EmptyData{.LocalKey = "none"},
    });
    server->Pager->Changed.Connect(m_view.Get(), [this](auto const& state) { Adapter().SetItems(state.Items); });
    Await(server->Pager->FetchAsync());

    // Every number passes the viewport in its turn, although one request in seventeen fails.
    auto const readToTheEnd = [&]
    {
        // The lowest number not yet seen. If the first visible row lies beyond it, a row was
        // skipped.
        auto unseen = server->First;
        // The limit ends the loop if paging gets stuck; the check of unseen after the loop then
        // fails.
        for (int step = 0; step < 5000 && unseen < server->First + server->Total; ++step)
        {
            auto const rows = Rows();
            // Inside this lambda an ASSERT leaves the lambda alone, and the test itself goes on.
            ASSERT_LE(rows.front()->Item(), unseen);
            for (size_t i = 0; i < rows.size(); ++i)
            {
                ASSERT_EQ(rows[i]->Item(), rows.front()->Item() + static_cast<int>(i));
                ASSERT_EQ(rows[i]->Index(), rows[i]->Item() - server->First);
            }
            unseen = std::max(unseen, rows.back()->Item() + 1);
            // The short move back counts as a new scroll, without which a failed page would not be
            // asked for again. The net step of 790 is less than the viewport, so successive
            // screens overlap.
            Adapter().ScrollBy(-10);
            Adapter().ScrollBy(800);
            StepFrames();
        }
        EXPECT_EQ(unseen, server->First + server->Total);
        EXPECT_TRUE(std::ranges::equal(Adapter().Items(), Numbers(server->First, server->Total)));
    };
    readToTheEnd();
    // About ten rows fit into the viewport, so this bound holds only if rows are reused while
    // 10000 items pass.
    EXPECT_LT(Adapter().Content().Children().size(), 16u);

    auto const refreshTo = [&](int first, int total)
    {
        server->First = first;
        server->Total = total;
        // Starts the count afresh, so the refresh itself cannot be the seventeenth request, which
        // fails.
        server->Requests = 0;
        // The position 1 is the top of the list, where a pull down means a refresh.
        Adapter().SetNormalizedPosition(1);
        Pull();
        EXPECT_TRUE(ShowsPull());
        StepSeconds(1);
        EXPECT_FALSE(ShowsPull());
    };
    refreshTo(50000, 250);
    readToTheEnd();
    EXPECT_FALSE(ShowsEmptyView());

    refreshTo(0, 0);
    EXPECT_TRUE(Rows().empty());
    EXPECT_TRUE(ShowsEmptyView());
}

TEST_F(SimpleListViewTest, ReportsTheEndOnceAndShowsItsLoadingRowUntilThePageHasComeOrFailed)
{
    SetUpCountingEnds();
    Adapter().SetItems(Numbers(0, 20));
    // One unit outside the threshold nothing is reported. The next step brings the distance to
    // exactly 100, which counts as near, and scrolling on while the page is awaited adds no second
    // report.
    ScrollBy(Adapter().DistanceToEnd() - 101);
    EXPECT_TRUE(m_ends.empty());
    ScrollBy(1);
    ScrollBy(500);
    ASSERT_EQ(m_ends.size(), 1u);
    EXPECT_EQ(LoadingRowSize(), 144);

    // The page ends without new items, so the loading row goes. The list is still at its end, yet
    // it does not ask again by itself, or a failing server would be asked in each frame.
    m_ends[0]();
    StepFrames(5);
    EXPECT_EQ(LoadingRowSize(), 0);
    EXPECT_EQ(m_ends.size(), 1u) << "a failed page is asked for again by the user alone";
    // Both moves stay within the threshold, so what asks again is the new scroll and not a fresh
    // crossing of the limit.
    ScrollBy(-10);
    ScrollBy(10);
    ASSERT_EQ(m_ends.size(), 2u);

    auto const position = Adapter().Position();
    // New items end the wait even though the second callback has not been called, and they are
    // added below without moving the position.
    Adapter().SetItems(Numbers(0, 40));
    EXPECT_EQ(Adapter().Position(), position);
    EXPECT_EQ(LoadingRowSize(), 0);
    ScrollBy(5000);
    ASSERT_EQ(m_ends.size(), 3u);
    // The callback of the second page comes late, while the third is on its way. It must not take
    // away the third page's loading row.
    m_ends[1]();
    EXPECT_EQ(LoadingRowSize(), 144);
}

TEST_F(SimpleListViewTest, AtTheEndEachSpinOfTheWheelAsksOnceForAPageThatFailed)
{
    SetUpCountingEnds();
    Adapter().SetItems(Numbers(0, 20));
    ScrollBy(5000);
    // Fails the open page in each frame while the wheel keeps turning. The still second at the end
    // separates one spin from the next.
    auto const spinWhilePagesFail = [this](float notchesPerFrame)
    {
        for (int frame = 0; frame < 30; ++frame)
        {
            m_ends.back()();
            Input::Scroll(At(540, 500), {0, -notchesPerFrame});
            StepFrames();
        }
        StepSeconds(1);
    };
    ASSERT_EQ(m_ends.size(), 1u);
    spinWhilePagesFail(1);
    // Thirty frames of turning are one spin and add one request, not thirty.
    EXPECT_EQ(m_ends.size(), 2u);
    spinWhilePagesFail(1);
    EXPECT_EQ(m_ends.size(), 3u);
    // A slight turn the other way leaves the list near its end but does not move towards it, so it
    // asks for nothing.
    spinWhilePagesFail(-0.01f);
    EXPECT_EQ(m_ends.size(), 3u);
}

TEST_F(SimpleListViewTest, TheEndOfAListWithoutFurtherPagesStretchesAndShowsNoLoadingRow)
{
    // Without OnEndReached there are no further pages, so the end gives way to the finger instead
    // of making room for a loading row.
    m_view->OnSetup(SimpleListViewParameter());
    Adapter().SetItems(Numbers(0, 20));
    Adapter().SetNormalizedPosition(0);
    PressAndMove(At(540, 900), {0, 250});
    StepFrames(2);
    EXPECT_GT(Adapter().Motion().Overshoot(), 100);
    EXPECT_EQ(LoadingRowSize(), 0);
}

TEST_F(SimpleListViewTest, APageThatDoesNotFillTheViewportAsksForTheNextAndIsPaddedMeanwhile)
{
    SetUpCountingEnds();
    Adapter().SetItems({});
    StepFrames(2);
    // An empty list lies at its own end too, but has no page to continue from and does not ask.
    EXPECT_TRUE(m_ends.empty());
    EXPECT_EQ(Adapter().BottomPaddingItemSize(), 30);

    Adapter().SetItems(Numbers(0, 3));
    StepFrames(2);
    EXPECT_EQ(m_ends.size(), 1u);
    // Three rows fall short of the viewport, so the bottom padding grows from its usual 30 while
    // the next page is on its way.
    EXPECT_EQ(Adapter().BottomPaddingItemSize(), 610);
}

TEST_F(SimpleListViewTest, BindsEachVisibleRowOnceForEachListThatItIsGiven)
{
    Adapter().SetItems(Numbers(0, 5));
    m_view->OnSetup(SimpleListViewParameter{.Presenter = m_view});
    // A new setup empties the adapter, so the rows made afterwards are bound with the new
    // parameter.
    EXPECT_TRUE(Adapter().Items().empty());

    auto const numbers = Numbers(0, 5);
    Adapter().SetItems(numbers);
    auto* const last = Rows().back();
    EXPECT_EQ(last->ParameterAs<SimpleListViewParameter>().Presenter, Ref<Object>(m_view));
    EXPECT_EQ(last->State(), SimpleListItemViewState::Appeared);
    // Giving the adapter its own list back binds nothing. An equal list from outside does bind
    // again and takes Drawn from 1 to 2.
    Adapter().SetItems(Adapter().Items());
    EXPECT_EQ(last->Drawn, 1);
    Adapter().SetItems(numbers);
    EXPECT_EQ(last->Drawn, 2);

    Adapter().SetItems(Numbers(70, 4));
    EXPECT_EQ(Rows().back()->Item(), 73);
    // Four items leave the fifth row over. It is put away as Disappeared, and becomes Destroyed
    // when the whole list goes.
    EXPECT_EQ(last->State(), SimpleListItemViewState::Disappeared);
    m_view->Node().Destroy();
    EXPECT_EQ(last->State(), SimpleListItemViewState::Destroyed);
}

TEST_F(SimpleListViewTest, KeepsItsItemsWhenARowThatIsBeingBoundTriesToChangeTheirNumber)
{
    m_view->OnSetup(SimpleListViewParameter{});
    Adapter().SetItems(Numbers(0, 100));
    // Runs while a row is being bound, when a change in the number of items would pull the list
    // away from under the loop.
    auto const shrinking = Adapter().ViewUpdated.Connect(m_view.Get(), [this](auto&) { Adapter().SetItems(Numbers(0, 1)); });
    EXPECT_THROW(Adapter().RebindItems(), InvalidOperation);
    Connection(shrinking).Disconnect();

    ScrollBy(2000);
    EXPECT_EQ(Adapter().Items().Count(), 100);
    // With 20 of padding and 110 for each row, row 18 starts at exactly 2000, while row 17 ended
    // at 1990.
    EXPECT_EQ(Rows().at(0)->Item(), 18);
}

TEST_F(SimpleListViewTest, ShowsItsEmptyViewAlsoAfterAFirstLoadWithoutRows)
{
    m_view->OnSetup(SimpleListViewParameter{.Empty = EmptyData()});
    // Before the first SetItems the list is unloaded and not empty, so the view stays hidden until
    // an empty list has really been set.
    EXPECT_FALSE(ShowsEmptyView());
    Adapter().SetItems({});
    EXPECT_TRUE(ShowsEmptyView());
    Adapter().SetItems(Numbers(0, 1));
    EXPECT_FALSE(ShowsEmptyView());
}

TEST_F(SimpleListViewTest, AFailedRefreshHidesItsIndicatorAndAnotherParameterIsAnError)
{
    LogCapture const log;
    // A parameter of another type is logged and leaves the adapter uninitialised; it does not
    // throw, and a proper setup afterwards still works.
    m_view->OnSetup(DefaultParameter());
    EXPECT_FALSE(Adapter().IsInitialized());

    TaskSource<> const refresh;
    auto direction = PullToRefreshDirection::None;
    m_view->OnSetup(SimpleListViewParameter{.OnPullToRefresh = [&](PullToRefreshDirection pulled, CancellationToken const& token)
        {
            direction = pulled;
            return refresh.Get(token);
        }});
    Pull();
    StepSeconds(1);
    EXPECT_EQ(direction, PullToRefreshDirection::TopToBottom);
    // The refresh task is still open after a second, and the indicator stays for as long as it is.
    // The error then hides it at once and goes to the log.
    EXPECT_TRUE(ShowsPull());
    refresh.TrySetError(std::make_exception_ptr(std::runtime_error("offline")));
    EXPECT_FALSE(ShowsPull());
    EXPECT_THAT(log.Lines(), ElementsAre(testing::HasSubstr("SimpleListViewParameter"), testing::HasSubstr("offline")));
}

TEST_F(SimpleListViewTest, AStickyHeaderReachesTheTopOfAShortListAndStopsAFlingBack)
{
    DefineLayout("Test/Header", R"(<StickyHeader height="120"><Button fill=""/></StickyHeader>)");
    // Without padding, the positions below follow from the top padding item and the header alone.
    m_view->OnSetup(SimpleListViewParameter{.ContentPadding = Insets()});
    auto const header = Instantiate<StickyHeader>("Test/Header", &Adapter().Node());
    auto const headerTop = [&] { return 1920 - header->Node().WorldRect().Top(); };
    Adapter().SetTopPaddingItemSize(720);
    Adapter().SetItems(Numbers(0, 2));
    // The header sits right above the first row: 720 less its own height of 120 is 600.
    EXPECT_EQ(headerTop(), 600);
    Adapter().SetNormalizedPosition(0);
    // Two rows would end at 930, inside the viewport, yet the list scrolls the 600 that the header
    // needs to reach the top.
    EXPECT_EQ(Adapter().Position(), 600);

    Adapter().SetItems(Numbers(0, 50));
    ScrollBy(700);
    EXPECT_EQ(headerTop(), 0);

    // What is held takes its tap while the rows still move below it.
    auto taps = 0;
    header->Node().FindDown<Button>()->OnClick(m_view.Get(), [&] { ++taps; });
    Swipe(At(540, 900), {0, 600});
    TapAt(At(540, 60));
    EXPECT_EQ(taps, 1);

    Adapter().SetPosition(1300);
    StepFrames(2);
    // The finger brings the list from 1300 to 700 and the fling carries on towards 0. It is
    // stopped at 600, the last position at which the header still touches the top.
    Swipe(At(540, 300), {0, -600});
    StepSeconds(2);
    EXPECT_EQ(Adapter().Position(), 600);

    ScrollBy(100);
    DragSlowly(At(540, 300), {0, -400});
    // A slow drag, unlike a fling, may pass that point. From 700 it reaches 300, which leaves the
    // header 300 below the top, half of its 600.
    EXPECT_NEAR(headerTop(), 300, 0.1);
    EXPECT_NEAR(header->Progress(), 0.5, 0.001);
}

struct PagePresenter final : Object
{
    char Type() const { return Letter; }

    char Letter = 0;
};

// Builds three pages over several frames. Broken names the letter whose page throws; its default
// of 0 matches none of them.
class PagesPresenter final : public SimplePageViewPresenter<PagePresenter, char>
{
public:
    void Fetch() override
    {
        Run(BuildPagesAsync({'a', 'b', 'c'},
            [this](char letter)
            {
                if (letter == Broken)
                    throw std::runtime_error("no such page");
                auto page = Make<PagePresenter>();
                page->Letter = letter;
                return page;
            }));
    }

    char Broken = 0;
};

TEST(SimplePageViewPresenter, BuildsItsPagesOnceAtATimeAndTellsOfAFailure)
{
    auto const presenter = Make<PagesPresenter>();
    presenter->Fetch();
    StepFrames();
    // The first build is still running, so this call starts no second one and the list ends up
    // with three pages, not six.
    presenter->Fetch();
    EXPECT_TRUE(presenter->State()->IsLoading);
    StepFrames(3);
    EXPECT_TRUE(presenter->State()->IsInitialized);
    EXPECT_THAT(presenter->State()->Items, ElementsAre(presenter->TryGet(0), presenter->TryGet(1), presenter->TryGet(2)));
    EXPECT_FALSE(presenter->TryGet(-1) || presenter->TryGet(3));
    EXPECT_EQ(presenter->FindIndex('c'), 2);

    presenter->Fetch();
    // A later build clears the old pages at once but keeps IsInitialized, which tells a reload
    // from a first load.
    EXPECT_TRUE(presenter->State()->IsLoading && presenter->State()->IsInitialized);
    EXPECT_TRUE(presenter->State()->Items.empty());
    StepFrames(4);
    EXPECT_EQ(presenter->FindIndex('x'), -1);

    presenter->Broken = 'b';
    presenter->Fetch();
    StepFrames(3);
    // The page for a had been built before b threw. It is not published: the state has no items,
    // just the error.
    EXPECT_EQ(presenter->State().Value(), (PagesPresenter::InternalState{.IsInitialized = true, .HasError = true}));
}

// Gives each page a list of fifty numbers and records which pages were created and which one is in
// the middle. ShowPagesAsync is made public so that the test can wait for it.
class NumberPages final : public SimplePageView<NumberList>
{
public:
    using SimplePageView::ShowPagesAsync;

    std::vector<int> Created;
    int Middle = -1;

private:
    void OnCreateView(NumberList& list, int page) override
    {
        Created.push_back(page);
        list.OnSetup(SimpleListViewParameter());
        list.Adapter().SetItems(Numbers(0, 50));
    }

    void OnScrollPositionChanged(double, int middlePage) override { Middle = middlePage; }
};

TRELLIS_COMPONENT(NumberPages);

TEST_F(SimpleListViewTest, PagesTurnByASidewaysDragAndTheirListsScrollByAnUprightOne)
{
    // The fixture's own list would otherwise share the canvas with the pages and could take part
    // in the drags.
    m_view->Node().Destroy();
    DefineLayout("Test/Page", listLayout);
    auto const pages = ShowOnCanvas(R"(
        <NumberPages fill="">
          <SimplePageAdapter field="m_adapter" row="Test/Page" fill=""/>
          <Include layout="Screens/Common/List/LoadingCover" field="m_loadingView"/>
        </NumberPages>)")
                           ->FindDown<NumberPages>();
    pages->OnSetup({});
    Await(pages->ShowPagesAsync(9, 4));
    EXPECT_THAT(pages->Created, ElementsAre(4));
    auto const list = pages->Adapter().VisibleRow(4)->Root().Find<NumberList>();

    // Mostly upright, so the list on the page takes the whole 500 and the 20 sideways do not turn
    // the page.
    DragSlowly(At(540, 900), {20, 500});
    for (auto const [distance, page] : {std::pair{-300.0f, 5}, {300.0f, 4}})
    {
        Swipe(At(540, 900), {distance, 20});
        StepSeconds(1);
        EXPECT_EQ(pages->Middle, page);
    }
    // Page 4 was kept while 5 was shown, so coming back creates nothing. Its list still stands at
    // 500, untouched by the 20 upwards in each sideways swipe.
    EXPECT_THAT(pages->Created, ElementsAre(4, 5));
    EXPECT_NEAR(list->Adapter().Position(), 500, 0.1);
}

}
}
