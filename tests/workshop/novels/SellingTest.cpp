/*
 * Checks the selling settings of a novel, from the edit through the question on leaving to what
 * the server stores, and the amount an author can settle. A setting holds the free episodes, then
 * rental with its price and days, then possession with its price. The tests cover pure functions
 * first, then the linked presenters, then a screen presenter that fetches, updates and rebases
 * against the test server.
 */
#include "app/services/NovelSettingService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "tests/screens/support/SignedInFixture.h"
#include "workshop/novels/selling/NovelSettingScreenPresenter.h"
#include "workshop/novels/selling/PossessionMethodView.h"
#include "workshop/novels/settlement/AdjustPremiumWriterViewPresenter.h"

namespace Plumvine::Workshop
{

namespace
{

using namespace Plumvine::Testing;

TEST(SellingSettings, TheLeaveCheckFollowsFromTheEdits)
{
    using enum LeaveCheck::Steps;
    NovelSettingModel const stored{{5}, {true, 2, 7}, {true, 3}};
    // A rental at 3 costs as much as owning at 3, so the edit is discarded with a notice. The same
    // comparison is not made when one method is off: a rental at 9 passes without possession. With
    // both off nothing is asked, even though the free episodes changed from 5 to 10.
    for (auto const& [edited, check] : std::initializer_list<std::pair<NovelSettingModel, LeaveCheck>>{
             {stored, {}},
             {{{10}, {true, 2, 7}, {true, 3}}, {AskAndSave, {"WORKSHOP_TEXT_SET_SELLING_PRICE_MIX", 10, 2, 7, 3}}},
             {{{5}, {true, 3, 7}, {true, 3}}, {TellAndDiscard, {"WORKSHOP_TEXT_SET_PRICE_GUIDE", 5, 3, 7, 3}}},
             {{{5}, {true, 9, 7}, {false, 3}}, {AskAndSave, {"WORKSHOP_TEXT_SET_SELLING_PRICE_RENTAL", 5, 9, 7}}},
             {{{5}, {false, 9, 7}, {true, 3}}, {AskAndSave, {"WORKSHOP_TEXT_SET_SELLING_PRICE_OWN", 5, 3}}},
             {{{10}, {false, 2, 7}, {false, 3}}, {}},
         })
    {
        EXPECT_EQ(LeaveCheck::Of(stored, edited), check) << check.Message.Value();
    }
}

using SellingMethods = SignedInFixture;

TEST_F(SellingMethods, TheAuthorCannotSwitchBothOff)
{
    // One input field serves both methods, since this test looks only at the switches and the
    // stored price.
    auto const field = Make<CountInputFieldViewPresenter>(1, 1, 99);
    auto const rental = Make<RentalMethodViewPresenter>(field, field);
    auto const possession = Make<PossessionMethodViewPresenter>(field, rental);
    auto overruled = 0;
    possession->Overruled.Connect(field.Get(), [&] { ++overruled; });

    possession->RequestAvailable(false);
    EXPECT_FALSE(possession->Method().IsAvailable);
    EXPECT_EQ(overruled, 0);

    // Possession is already off, so switching rental off forces it on again; that is the first
    // overruling. The request that follows is refused and makes the second.
    rental->IsAvailable.Set(false);
    EXPECT_TRUE(possession->Method().IsAvailable);
    possession->RequestAvailable(false);
    EXPECT_TRUE(possession->Method().IsAvailable);
    EXPECT_EQ(overruled, 2);

    // Stored settings are taken as they are.
    possession->SetMethod({false, 500});
    // Rental is still off, so both are off now, which a request would not have achieved.
    EXPECT_EQ(possession->Method(), (NovelSettingModel::PossessionMethodModel{false, 500}));
}

TEST_F(SellingMethods, OneThatIsOffKeepsItsStoredFigures)
{
    SignIn(Sample::yunseul);
    auto const service = App::Get<Services::NovelSettingService>();
    auto const presenter = Make<NovelSettingScreenPresenter>(App::Get<Services::WorkshopService>(), service, Sample::rainNovel);
    ASSERT_TRUE(Await(presenter->Fetch()));

    ASSERT_TRUE(Await(presenter->Update({{6}, {false, 50, 30}, {true, 9}})));
    // Rental is off, so the 50 and 30 sent along are ignored and its stored 2 and 3 remain, while
    // the other two parts are written.
    EXPECT_EQ(Await(service->GetNovelSetting(Sample::rainNovel)).Value(), (NovelSettingModel{{6}, {false, 2, 3}, {true, 9}}));
}

TEST_F(SellingMethods, WhatAnotherDeviceChangesBehindTheSummaryStaysAfterARefusal)
{
    SignIn(Sample::yunseul);
    auto const presenter = Make<NovelSettingScreenPresenter>(
        App::Get<Services::WorkshopService>(), App::Get<Services::NovelSettingService>(), Sample::rainNovel);
    ASSERT_TRUE(Await(presenter->Fetch()));
    auto edited = *presenter->State()->NovelSetting;
    edited.FreeMethod.FreeEpisodeCount = 6;
    // Nothing has changed on the server yet, so the rebase hands the edit back as it is.
    ASSERT_EQ(Await(presenter->RebaseAsync(edited)).Value(), edited);

    // The edit still carries the old possession price. That must not pass for a change by the
    // author, so after the refusal the rebase combines the edited 6 free episodes with the new
    // price of 9.
    m_server->Set("/novels/1/setting/possessPrice", 9);
    m_server.FailNext("PATCH /workshop/novel/setting");
    EXPECT_FALSE(Await(presenter->Update(edited)));
    auto merged = edited;
    merged.PossessionMethod.CoinsPerTicket = 9;
    EXPECT_EQ(Await(presenter->RebaseAsync(edited)).Value(), merged);
}

TEST(Settlement, AnAmountIsWholeThousandsOfWhatTheAuthorHas)
{
    // The number is first limited to the points and then cut to thousands: 99999 becomes 12345 and
    // then 12000. Negative input gives 0. The values above five billion would not fit 32 bits.
    // Text that is no whole number, or that exceeds 64 bits, gives no amount at all instead of the
    // limit.
    for (auto const& [text, points, amount] : std::initializer_list<std::tuple<std::string, int64_t, std::optional<int64_t>>>{
             {"99999", 12345, 12000},
             {"11000", 12345, 11000},
             {"700", 500, 0},
             {"-2500", 12345, 0},
             {"5000000999", 6'000'000'000, 5'000'000'000},
             {"1999.5", 12345, {}},
             {"99999999999999999999", 12345, {}},
         })
    {
        EXPECT_EQ(AdjustPremiumWriterViewPresenter::AmountOf(text, points), amount) << text;
    }
}

}

}
