/*
 * Checks the ticket rules as plain functions and then the two ticket dialogs through their texts,
 * clicks and answers. The dialog tests swap in a string function that shows keys instead of
 * translations, and collect each answer in m_answers. For shared tickets the held advertisement
 * decides when the dialog may go on, so those tests click first and set the reward afterwards.
 */
#include "screens/reading/flow/TicketUtility.h"

#include "tests/screens/reading/ReadingFixture.h"
#include "ui/UIPopup.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;
using namespace TicketUtility;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{

NovelSettingModel Selling(bool rents, bool sells)
{
    return {.RentalMethod = {.IsAvailable = rents}, .PossessionMethod = {.IsAvailable = sells}};
}

// Every key shows with its argument.
class TicketDialogs : public ReadingFixture
{
protected:
    TicketDialogs()
    {
        // The first argument follows the key after a colon, so an amount of 5 reads "KEY:5".
        // Further arguments are not shown.
        UIService::SetGetStringFunc([](std::string_view key, std::span<FormatArgument const> args)
            { return args.empty() ? std::string(key) : std::string(key) + ":" + FormatWith(Culture(), "{0}", args); });
    }

    Ref<UIPopup> ShowShared(bool usesFreeTickets, NovelSettingModel setting, OwnSharedTicketsModel tickets = {})
    {
        return ShowSharedTicketUsePopup(*m_service, {m_ads, {.UseFreeTicket = usesFreeTickets}, setting, m_episode, tickets, Answer()});
    }

    OnTicketChosen Answer()
    {
        // A dialog that is dismissed answers with an empty request, recorded here as None. That
        // keeps it apart from a dialog that never answers, which adds no entry.
        return {m_service.Get(),
            [this](auto const& request) { m_answers.push_back(request ? request->TicketCategory : TicketCategory::None); }};
    }

    Shared<ContentEpisodeModel> m_episode = ContentEpisodeModel{{.Id = 7, .PartNumber = 4}};
    std::vector<TicketCategory> m_answers;
};

TEST(TicketUtility, KnowsWhenATicketMustBeBought)
{
    using enum NovelPaymentMethod;
    constexpr auto rental = TicketCategory::Rental;
    constexpr auto possession = TicketCategory::Possession;
    struct Case
    {
        NovelPaymentMethod Method;
        TicketCategory Category;
        bool UsesFreeTickets;
        bool IsOffered;
        int Own;
        int SharedOnes;
        std::optional<bool> Expected;
    };
    // Exclusive payment looks at the own tickets alone: none of them and 9 shared ones give false.
    // Shared payment does the reverse, but an offered rental without free tickets passes even with
    // a count of 0. An expected nullopt means that HasTicket returns an error, as it does for a
    // free novel or for no category.
    Case const cases[] = {
        {ExclusivePaid, rental, true, true, 1, 0, true},
        {ExclusivePaid, rental, true, true, 0, 9, false},
        {ExclusivePaid, rental, false, true, 0, 9, false},
        {ExclusivePaid, rental, true, false, 1, 0, false},
        {ExclusivePaid, possession, true, true, 1, 0, true},
        {SharedPaid, rental, true, true, 9, 0, false},
        {SharedPaid, rental, true, true, 0, 1, true},
        {SharedPaid, rental, false, true, 0, 0, true},
        {SharedPaid, rental, false, false, 0, 0, false},
        {SharedPaid, possession, false, true, 0, 0, false},
        {SharedPaid, possession, true, true, 0, 1, true},
        {SharedPaid, TicketCategory::None, true, true, 1, 1, std::nullopt},
        {Free, rental, true, true, 1, 1, std::nullopt},
    };
    for (auto const& each : cases)
    {
        auto const isRental = each.Category == rental;
        // The count goes into a field of the tested category only, so reading the other category
        // would find 0.
        auto const own
            = isRental ? OwnTicketsModel{.PresentRentalTicketCount = each.Own} : OwnTicketsModel{.PaidPossessionTicketCount = each.Own};
        auto const shared = isRental ? OwnSharedTicketsModel{.EventRentalTicketCount = each.SharedOnes}
                                     : OwnSharedTicketsModel{.PossessionTicketCount = each.SharedOnes};
        // Exactly one method is on offer. An offered rental gives (true, false), and one that is
        // not offered gives (false, true), so a mix-up of the two methods changes the result.
        auto const setting = Selling(isRental == each.IsOffered, isRental != each.IsOffered);
        auto const has = HasTicket({.UseFreeTicket = each.UsesFreeTickets}, setting, each.Method, own, shared, each.Category);
        // The loop variable has to stay a reference, because its address gives the index of the
        // case.
        EXPECT_EQ(has.IsOk() ? std::optional(has.Value()) : std::nullopt, each.Expected) << "case " << &each - cases;
    }
}

TEST(TicketUtility, TellsTheHourOfTheWaitForFreeTickets)
{
    // The texts match 8 minus the hours on a twelve-hour dial: 9 gives -1, which reads 11, and 5.5
    // gives 2:30. A full hour at zero reads 12, while half past it reads 0:30.
    for (auto const& [hours, text] : std::initializer_list<std::pair<double, std::string>>{
             {9, "11"}, {0, "8"}, {-5, "1"}, {5.5, "2:30"}, {8, "12"}, {-4, "12"}, {-4.5, "0:30"}, {8.75, "11:15"}})
    {
        EXPECT_EQ(GetLocalWaitForFreeTimeText(TimeSpan::FromHours(hours)), text) << hours;
    }
}

TEST_F(TicketDialogs, CountsStopBelowAMillion)
{
    EXPECT_EQ(GetTicketCountText(999'999, false), "COMMON_TEXT_AMOUNT_TICKET:999999");
    // From a million on the key changes and the number stays at 999999.
    EXPECT_EQ(GetTicketCountText(1'000'000, false), "COMMON_TEXT_AMOUNT_TICKET_MAX:999999");
    EXPECT_EQ(GetTicketCountText("gift", 5'000'000), "gift COMMON_TEXT_TICKET_AMOUNT_MAXIMUM:999999");
    // A blank name adds no leading space, and a negative count is passed on as it is.
    EXPECT_EQ(GetTicketCountText(" ", -3), "COMMON_TEXT_TICKET_AMOUNT:-3");
}

TEST_F(TicketDialogs, TheOwnOneNamesTheTicketThatWouldBeSpent)
{
    // Of the two kinds of rental ticket held, the dialog names the event one, with its own count
    // of 1 and not the sum of 3. The (1) on both buttons is no count of tickets held, as it also
    // stands beside an amount of 0.
    OwnTicketsModel const tickets{.WaitForFreeRentalTicketCount = 2, .EventRentalTicketCount = 1};
    ShowTicketUsePopup(*m_service, {Selling(true, true), m_episode, tickets, Answer()});
    EXPECT_THAT(PopupTexts(),
        ElementsAre("COMMON_TEXT_NOTICE", testing::StartsWith("NOVEL_TEXT_CHOOSE_TICKET"), "COMMON_TEXT_RENTAL (1)",
            testing::AllOf(testing::StartsWith(GetLocalKey(TicketType::EventRental)), testing::EndsWith(" COMMON_TEXT_TICKET_AMOUNT:1")),
            "COMMON_TEXT_OWN (1)", "COMMON_TEXT_TICKET_AMOUNT:0"));
    Click("COMMON_TEXT_OWN");

    // With neither method on offer only the title and the question remain, and the back key is the
    // way out.
    ShowTicketUsePopup(*m_service, {Selling(false, false), m_episode, tickets, Answer()});
    EXPECT_EQ(PopupTexts().size(), 2u);
    m_service->OnClickBackKey();
    EXPECT_THAT(m_answers, ElementsAre(TicketCategory::Possession, TicketCategory::None));
    EXPECT_THAT(m_service->Popups(), IsEmpty());
}

TEST_F(TicketDialogs, ASharedRentalNeedsTheRewardOfAnAdvertisement)
{
    struct Case
    {
        Result<Unit, std::string> Reward;
        std::vector<TicketCategory> Answers;
        size_t Popups;
    };
    // A reward answers with a rental. An error with an empty message closes everything silently,
    // while one with a message leaves a popup that shows it.
    for (auto const& [reward, answers, popups] :
        {Case{Ok(), {TicketCategory::Rental}, 0}, {Error(std::string()), {}, 0}, {Error(std::string("Closed early")), {}, 1}})
    {
        m_answers.clear();
        ShowShared(false, Selling(false, false));
        Click("COMMON_TEXT_FREE_ADS");
        EXPECT_EQ(m_service->Popups().size(), 2u) << "a spinner lies over the dialog";
        // Must follow the click, since showing the advertisement replaces Reward and a result set
        // earlier would be lost. No frame is stepped before the checks, so the dialog has to react
        // within this call.
        m_ads->Reward.TrySetResult(reward);
        EXPECT_EQ(m_answers, answers);
        EXPECT_EQ(m_service->Popups().size(), popups);
    }
    // Reads the popup left by the last case, which is why the case with a message stands at the
    // end: one after it would count a popup too many.
    EXPECT_THAT(PopupTexts(), testing::Contains("Closed early"));
}

TEST_F(TicketDialogs, OneThatWasClosedDuringTheAdvertisementReportsNothing)
{
    auto const dialog = ShowShared(true, Selling(true, true), {.FreeRentalTicketCount = 1});
    Click("COMMON_TEXT_RENTAL");
    // Unlike the back key, closing from outside gives no answer at all, and the reward that
    // arrives afterwards must not produce one.
    m_service->ClosePopup(dialog);
    m_ads->Reward.TrySetResult(Ok());
    EXPECT_THAT(m_answers, IsEmpty());
    EXPECT_THAT(m_service->Popups(), IsEmpty());
}

}

}
