#include "screens/reading/novel/ContentNovelScreenPresenter.h"

#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/TicketService.h"
#include "screens/reading/novel/ContentEpisodeListView.h"
#include "tests/screens/reading/ReadingFixture.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;
using enum FavoriteState;

namespace
{

class NovelPage : public ReadingFixture
{
protected:
    ContentNovelScreenState const& State() const { return m_presenter->State().Value(); }
    auto const& Page() const { return *State().Content; }

    Ref<Services::FavoriteNovelService> m_favorites = App::Get<Services::FavoriteNovelService>();
    Owned<ContentNovelScreenPresenter> m_presenter = Make<ContentNovelScreenPresenter>(m_services, m_favorites, Sample::rainNovel);
};

TEST_F(NovelPage, AnyRequestThatFailsEndsTheLoadAndKeepsWhatWasShown)
{
    std::array const requests{"GET /content/novel/record", "GET /content/novel/episodes/v2", "GET /content/novel/episode/paid/count",
        "GET /user/ticket/count", "GET /user/tickets/general"};
    for (auto const wasLoaded : {false, true})
    {
        for (auto const* const request : requests)
        {
            SCOPED_TRACE(request);
            m_server.FailNext(request);
            EXPECT_EQ(Await(m_presenter->Fetch()), wasLoaded);
            EXPECT_FALSE(State().IsLoading());
            EXPECT_TRUE(!wasLoaded || State().Episodes.size() == 4);
        }
        ASSERT_TRUE(Await(m_presenter->Fetch()));
    }
}

TEST_F(NovelPage, AReturnShowsWhatWasBoughtAndReadMeanwhile)
{
    constexpr auto paidEpisode = Sample::Episode(Sample::rainNovel, 4);
    Await(m_presenter->Fetch());
    Await(m_services.Tickets->Use(TicketCategory::Possession, paidEpisode));
    Await(m_presenter->Fetch());
    EXPECT_EQ(State().Episodes.back()->LicenseState.Kind, LicenseKind::Possession);
    EXPECT_EQ(Page().Selection.OwnTickets.AllTicketsCount(), 14);

    Await(m_services.Content->GetContentEpisodeScripts(Sample::rainNovel, paidEpisode));
    Await(m_presenter->Fetch());
    EXPECT_EQ(Page().Selection.Novel->LastReadEpisode.Id, paidEpisode);
}

TEST_F(NovelPage, QuickTogglesEndWhereTheServerIs)
{
    struct Case
    {
        std::string Taps; // h for the heart, b for the bell.
        std::vector<std::string> Refused;
        FavoriteState Expected;
    };
    Case const cases[] = {
        {"hh", {}, FavoriteAndNotification},
        {"hhb", {}, FavoriteOnly},
        {"h", {"DELETE /content/novel/favorite"}, FavoriteOnly},
        {"hh", {"DELETE /content/novel/favorite"}, FavoriteOnly},
        {"hb", {}, NotFavorite},
        {"hh", {"POST /content/novel/favorite", "DELETE /content/novel/favorite"}, NotFavorite},
    };
    Await(m_presenter->Fetch());
    for (auto const& [taps, refused, expected] : cases)
    {
        SCOPED_TRACE(taps + ", refused: " + std::to_string(refused.size()));
        for (auto const& request : refused)
            m_server.FailNext(request);
        for (auto const tap : taps)
            tap == 'h' ? m_presenter->ToggleFavorite() : m_presenter->ToggleNotification();
        Settle();
        EXPECT_EQ(Page().Favorite, expected);
        m_favorites->Reset();
        EXPECT_EQ(Await(GetFavorite(m_favorites, Sample::rainNovel)), expected);
    }
}

TEST(LicenseLabel, SaysWhatReadingAnEpisodeTakes)
{
    using enum LicenseKind;
    struct Case
    {
        LicenseKind Kind;
        double HoursLeft;
        std::optional<LicenseLabel> Label;
    };
    Case const cases[] = {
        {Free, 0, {{"COMMON_TEXT_FREE", "muted"}}},
        {FreeAds, 1, {}},
        {FreeAds, -1, {{"COMMON_TEXT_FREE_ADS", "muted"}}},
        {Possession, 0, {{"COMMON_TEXT_OWN", "accent"}}},
        {RentedPremiumPass, 1, {{"COMMON_TEXT_RENTAL", "cyan"}}},
        {RentedPremiumPass, -1, {{"COMMON_TEXT_RENTAL_PERIOD_END", "muted"}}},
        {TicketRental, 30, {{{"COMMON_TEXT_RENTAL_PERIOD_DAY", 2}, "cyan"}}},
        {AdsRental, 0.3, {{{"COMMON_TEXT_RENTAL_PERIOD_TIME", 1}, "cyan"}}},
        {TicketRental, -1, {{{"COMMON_TEXT_RENTAL_PERIOD_END", 0}, "cyan"}}},
        {Paid, 0, {}},
        {PremiumPassRental, 0, {}},
        {Author, 0, {}},
    };
    for (auto const& [kind, hoursLeft, label] : cases)
        EXPECT_EQ(LicenseLabel::Of({kind, DateTimeOffset::UtcNow() + TimeSpan::FromHours(hoursLeft)}), label)
            << ToString(kind) << hoursLeft;
}

}

}
