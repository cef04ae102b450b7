/*
 * Drives the shared-ticket countdown, screens, buttons and history against a test server, with
 * frames and a wall clock that the tests move by hand. The fixture signs in a new reader and
 * registers a ticket setting, and a test may replace either. Pass then lets time go by and hands
 * back the requests that arrived meanwhile, so that asking too often shows up as a longer list.
 * The history test needs no frames of its own: it works on the presenter and reads the rows from
 * its state.
 */
#include "app/services/AccountService.h"
#include "app/services/SharedTicketHistoryService.h"
#include "app/services/SharedTicketService.h"
#include "core/App.h"
#include "engine/drawing/ScreenRecorder.h"
#include "models/account/ServerSettingModel.h"
#include "screens/wallet/floating/OwnSharedTicketsFloatingButtonPopupParameter.h"
#include "screens/wallet/history/SharedTicketHistoryScreenPresenter.h"
#include "screens/wallet/shared/OwnSharedTicketScreenParameter.h"
#include "screens/wallet/shared/SharedRentalTicketButtonView.h"
#include "screens/wallet/shared/SharedTicketUtility.h"
#include "tests/screens/support/SignedInFixture.h"
#include "tests/screens/support/Widgets.h"
#include "ui/UIPopup.h"

namespace Plumvine::Screens
{

namespace
{

using namespace Plumvine::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr auto ticketsRequest = "GET /user/tickets/general";

TEST(RefillTimer, ReportsEachWholeSecondOnceAndFollowsTheWallClock)
{
    std::vector<double> seconds;
    // The first report comes from the constructor, before any frame, and fractions round up:
    // 7199.2 seconds left are reported as 7200.
    auto const timer
        = SharedTicketUtility::Timer(TimeSpan::FromSeconds(7199.2), [&](TimeSpan left) { seconds.push_back(left.TotalSeconds()); }, {});
    EXPECT_THAT(seconds, ElementsAre(7200));

    StepFrames(100);
    // With an hour gone at once, 3599.2 seconds are left at most, which rounds up to 3600. A
    // countdown that only added up frame times would still be near 7200.
    AdvanceWallClock(TimeSpan::FromHours(1));
    StepFrames(100);
    EXPECT_LE(seconds.back(), 3600);
    EXPECT_FALSE(timer.IsDone());

    // Two more hours overshoot the end, and the last report still has to be 0, not a negative
    // time.
    AdvanceWallClock(TimeSpan::FromHours(2));
    StepFrames(2);
    EXPECT_TRUE(timer.IsDone());
    EXPECT_EQ(seconds.back(), 0);
    // Looks for a neighbour that is not smaller than the one before it. Finding none means that
    // the values strictly fall, so no second came twice.
    EXPECT_EQ(std::ranges::adjacent_find(seconds, std::less_equal()), seconds.end());
}

class SharedTickets : public SignedInFixture
{
protected:
    SharedTickets()
    {
        SignIn(Sample::newReader);
        UseSetting(TicketUseMethod::General, true);
    }

    static void UseSetting(TicketUseMethod method, bool useFreeTicket)
    {
        // The constructor has already registered a setting, so a test that calls this again has to
        // take the old one out first.
        App::Unregister<ServerSettingModel>();
        App::Register(ServerSettingModel{method, useFreeTicket, 5, TimeSpan::FromHours(1)});
    }

    // The requests that these frames bring.
    std::vector<std::string> Pass(TimeSpan time = {})
    {
        AdvanceWallClock(time);
        // Settling after each frame lets an answer arrive before the next frame, so a view that
        // asks again on every answer would show up here as many requests.
        for (int frame = 0; frame < 20; ++frame)
        {
            StepFrames();
            Settle();
        }
        return m_server.TakeRequests();
    }

    // The server is ten minutes short of the next ticket, and the device thinks that it is long overdue.
    void PutDeviceClockAhead()
    {
        // The device moves 90 minutes on, but the server, set back by 40, sees only 50 of the 60
        // minutes that a ticket takes.
        m_server->Set("/settings/clockOffset", -40 * 60 * 1000);
        AdvanceWallClock(TimeSpan::FromMinutes(90));
        SignIn(Sample::newReader);
    }
};

TEST_F(SharedTickets, ADeviceClockThatIsAheadCausesNoStreamOfRequests)
{
    PutDeviceClockAhead();
    m_service->ShowSceneUI<OwnSharedTicketScreen>();
    EXPECT_THAT(Pass(), ElementsAre(ticketsRequest));
    EXPECT_THAT(ShownTexts(m_service->SceneRoot()), testing::Contains("--:--:--"));
    // Still overdue by the device's clock, the screen may ask again after a minute, but once and
    // not in each frame.
    EXPECT_THAT(Pass(TimeSpan::FromMinutes(1)), ElementsAre(ticketsRequest));
}

TEST_F(SharedTickets, TheRentalButtonWaitsUntilTheServerHasATicket)
{
    PutDeviceClockAhead();
    std::vector<int> refills;
    auto const button = ShowWidget<SharedRentalTicketButtonView>();
    button->OnSetup(
        SharedRentalTicketButtonViewParameter{{}, [&](auto const& tickets) { refills.push_back(tickets.FreeRentalTicketCount); }});
    EXPECT_THAT(Pass(), ElementsAre(ticketsRequest));
    EXPECT_FALSE(button->IsTicketRefilled());

    // 50 and 11 minutes make 61, just past the hour, so the server now has the ticket and the
    // callback runs once.
    Pass(TimeSpan::FromMinutes(11));
    EXPECT_TRUE(button->IsTicketRefilled());
    EXPECT_THAT(refills, ElementsAre(1));
}

TEST_F(SharedTickets, TheFloatingButtonAsksOnlyWhereThereAreFreeTicketsAndEndsWithItsAccount)
{
    // The count does three jobs: the requests expected, whether the popup shows any text, and the
    // hours that pass after the account is cleared. In the last case that hour would bring out a
    // timer that had outlived its popup.
    for (auto const& [method, useFreeTicket, requestCount] :
        {std::tuple{TicketUseMethod::Individual, true, 0}, {TicketUseMethod::General, false, 0}, {TicketUseMethod::General, true, 1}})
    {
        SignIn(Sample::newReader);
        UseSetting(method, useFreeTicket);
        m_service->ShowPopupUI<OwnSharedTicketsFloatingButtonPopup>();
        EXPECT_THAT(Pass(), testing::SizeIs(requestCount));
        EXPECT_EQ(ShownTexts(m_service->Popups().at(0)->Node()).empty(), requestCount == 0);

        App::Get<Services::AccountService>()->Clear();
        EXPECT_THAT(m_service->Popups(), IsEmpty());
        EXPECT_THAT(Pass(TimeSpan::FromHours(requestCount)), IsEmpty());
    }
}

TEST_F(SharedTickets, TheFloatingButtonDrawsAFrameASecondBetweenItsFlips)
{
    m_server->Set("/users/" + Sample::newReader + "/wallet/freeTickets", 1);
    m_service->ShowPopupUI<OwnSharedTicketsFloatingButtonPopup>();
    Pass();
    ScreenRecorder recorder;
    // The wall clock also runs by itself, so the seconds that have passed are taken from it.
    auto const extraFramesIn = [&](int frames)
    {
        auto const start = DateTimeOffset::UtcNow();
        int drawn = 0;
        for (int frame = 0; frame < frames; ++frame)
        {
            AdvanceWallClock(TimeSpan::FromSeconds(0.1));
            Frame::Step(0.1f);
            drawn += recorder.Record() ? 1 : 0;
        }
        // Frames drawn beyond one for each second. A popup that redrew in all of 500 frames would
        // give about 450 here.
        return drawn - (DateTimeOffset::UtcNow() - start).TotalSeconds();
    };
    // The three calls last 3, 50 and 10 seconds. The first result is dropped, the second covers a
    // quiet stretch, and the third reaches the minute and with it the flip.
    extraFramesIn(30);
    EXPECT_LE(extraFramesIn(500), 1);
    EXPECT_GE(extraFramesIn(100), 5) << "The icon flips once a minute.";
}

TEST_F(SharedTickets, TheHistoryListsEachEntryOnceWhenNewerOnesArrive)
{
    auto const grant = [this](int count)
    {
        // Odd counts become rental entries and even ones paid entries, which the category check at
        // the end relies on.
        m_server->Set("/users/" + Sample::newReader + "/wallet/sharedTicketHistory/-",
            {{"ticketType", count % 2 == 0 ? "GeneralPaidPossess" : "GeneralEventRental"}, {"ticketCount", count}});
    };
    auto const presenter = Make<SharedTicketHistoryScreenPresenter>(
        App::Get<Services::SharedTicketService>(), App::Get<Services::SharedTicketHistoryService>());
    auto const counts = [&]
    { return ToVector(presenter->State()->TicketHistories | std::views::transform([](auto const& row) { return row->TicketCount; })); };
    for (int count = 1; count <= 45; ++count)
        grant(count);
    Await(presenter->Fetch());
    // The new entry moves the older ones down by one place, so pages counted from the top would
    // now overlap.
    grant(46);
    Await(presenter->Fetch());
    for (int page = 0; page < 4; ++page)
    {
        Settle();
        presenter->FetchMore({});
    }
    EXPECT_EQ(counts(), ToVector(std::views::iota(1, 47) | std::views::reverse));

    // This fetch is started but not awaited, so the category changes while it is under way. Its
    // late answer must not put entries of the other kind into the list, which then starts with the
    // odd counts 45 and 43.
    Trellis::Run(presenter->Fetch());
    presenter->ChangeCategory(TicketCategory::Rental);
    EXPECT_THAT(counts(), IsEmpty());
    Settle();
    EXPECT_EQ(counts().at(0), 45);
    EXPECT_EQ(counts().at(1), 43);
}

}

}
