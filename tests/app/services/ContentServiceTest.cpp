/*
 * Tests the content service, which answers from its own copies of novel and episode lists where it
 * can, and the favourite and banner services beside it. A typical test fills the copies, drops the
 * recorded requests with TakeRequests, reads again and compares both the rows and the requests; no
 * requests means that the copy answered. Other tests change data on the server between two reads
 * to show what is kept, what is fetched anew and that paging neither skips nor repeats a row.
 */
#include "app/services/ContentService.h"
#include "api/account/AccountPackets.h"
#include "api/novels/EventBannerRepository.h"
#include "app/services/EventBannerService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/SubscriptionPassService.h"
#include "tests/app/support/TestServices.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>

namespace Plumvine::Services
{

namespace
{

using namespace Testing;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::UnorderedElementsAre;
using Trellis::Testing::Await;
using enum NovelGradeType;
using enum EpisodeSortingOrder;
using Page = Task<Result<ContentNovelsModel>>;

constexpr int64_t seaNovel = 8;
constexpr auto novelRequest = "GET /content/novel/record";
constexpr auto episodesRequest = "GET /content/novel/episodes/v2";

// The page is a task that has already been started by the caller; Value() expects it to succeed.
std::vector<int64_t> IdsOn(Page page)
{
    return IdsOf(Await(std::move(page)).Value().Items);
}

// What a screen shows that pages from the start to the end.
std::vector<int64_t> PageThrough(std::function<Page(int64_t cursor)> const& read)
{
    std::vector<int64_t> ids;
    // The made-up page before the first one has LastIndex -1, so the first cursor is 0. After that
    // the cursor follows LastIndex, not the number of rows received, because a page may hold fewer
    // rows than were asked for.
    for (ContentNovelsModel page{.LastIndex = -1, .HasNext = true}; page.HasNext;)
    {
        page = Await(read(page.LastIndex + 1)).Value();
        std::ranges::copy(IdsOf(page.Items), std::back_inserter(ids));
    }
    return ids;
}

TEST(ContentService, ServesTheHomeListsFromOnePrefetch)
{
    TestServices app;
    auto& content = *app.Content;
    ASSERT_TRUE(Await(content.FetchNovels(2)).IsOk());
    // Twenty requests in a fixed order: nine for updated novels, then eleven for the other lists.
    // The history is requested twice, and below both of its grades are read without a further
    // request.
    std::vector<std::string> expected(9, "GET /content/novels/updated");
    for (std::string const path : {"random/premium", "ranked/daily", "ranked/weekly", "ranked/monthly", "recorded", "recorded", "favorite",
             "new", "new/premium", "recommended", "recommended/premium"})
        expected.push_back("GET /content/novels/" + path);
    EXPECT_EQ(app.Server.TakeRequests(), expected);

    EXPECT_THAT(IdsOn(content.GetContentNovels(0, ContentCategory::FantasyGeneral, 3, false)),
        UnorderedElementsAre(Sample::moonNovel, Sample::forestNovel, seaNovel));
    EXPECT_EQ(IdsOn(content.GetContentPremiumNovels(0, 2, false)).size(), 2);
    EXPECT_EQ(IdsOn(content.GetRecentlyPublishedNovels(FREE, 0, 2, false)).size(), 2);
    EXPECT_EQ(IdsOn(content.GetLibraryContentNovels(LibraryType::FAVORITE, 0, ALL, 2, false)).size(), 2);
    EXPECT_THAT(IdsOn(content.GetLibraryContentNovels(LibraryType::RECORDED, 0, PREMIUM, 1, false)), ElementsAre(Sample::knightNovel));
    auto const history = Await(content.GetLibraryContentNovels(LibraryType::RECORDED, 0, FREE, 2, false)).Value();
    EXPECT_THAT(IdsOf(history.Items), ElementsAre(Sample::rainNovel, Sample::moonNovel));
    EXPECT_EQ(history.Count, 3);
    EXPECT_EQ(content.GetRecommendContentNovels(FREE, 1).Value().size(), 2);

    // Two rows were fetched ahead, 0 and 1. Asking for five from row 1 therefore gives one row,
    // with Count and LastIndex both 1. HasNext is still true, and it is the read at row 2 that
    // reports the end.
    auto const ranking = Await(content.GetRankedContentNovels(NovelRankType::WEEK, 1, 5, false)).Value();
    EXPECT_EQ(std::tuple(ranking.Count, ranking.LastIndex, ranking.HasNext), std::tuple(1, 1, true));
    EXPECT_FALSE(Await(content.GetRankedContentNovels(NovelRankType::WEEK, 2, 5, false)).Value().HasNext);
    EXPECT_THAT(app.Server.TakeRequests(), IsEmpty());
    // Forcing the read gets past the end of the copy. Rows count from 0 and ranks from 1, so row 2
    // has rank 3.
    EXPECT_EQ(Await(content.GetRankedContentNovels(NovelRankType::WEEK, 2, 5, true)).Value().Items.front()->Ranking->CurrentRanking, 3);
}

TEST(ContentService, StoresNoneOfTheLaterListsWhenOneFails)
{
    // The first and the last request of the prefetch stand for the two extremes. After either
    // failure the daily ranking is requested again, which shows that it was not stored even if its
    // own request went well.
    for (auto const* const failing : {"GET /content/novels/updated", "GET /content/novels/recommended/premium"})
    {
        TestServices app;
        app.Server.FailNext(failing);
        EXPECT_FALSE(Await(app.Content->FetchNovels(20)).IsOk());
        app.Server.TakeRequests();
        EXPECT_THAT(IdsOn(app.Content->GetRankedContentNovels(NovelRankType::DAY, 0, 5, false)), Not(IsEmpty()));
        EXPECT_THAT(app.Server.TakeRequests(), ElementsAre("GET /content/novels/ranked/daily"));
        EXPECT_THAT(IdsOn(app.Content->GetRecentlyPublishedNovels(FREE, 0, 5, false)), Not(IsEmpty()));
    }
}

TEST(ContentService, HidesAdultNovelsUntilTheIdentityIsVerified)
{
    TestServices app(Sample::newReader);
    auto& content = *app.Content;
    Await(content.FetchNovels(20));
    // With one row to a page, the hidden novel could take up a page by itself; paging must not end
    // there.
    auto const category = [&](int64_t cursor) { return content.GetContentNovels(cursor, ContentCategory::FantasyGeneral, 1, false); };
    EXPECT_THAT(PageThrough(category), UnorderedElementsAre(Sample::moonNovel, seaNovel));
    EXPECT_THAT(IdsOn(content.GetRecentlyPublishedNovels(FREE, 0, 20, false)), Not(Contains(Sample::forestNovel)));
    EXPECT_THAT(IdsOn(content.GetContentNovelAll(0, ContentCategory::None, 20)), Not(Contains(Sample::forestNovel)));
    EXPECT_THAT(IdsOn(content.GetFilteredNovels(FilterType::HASHTAG, 0, "저주", 20)), ElementsAre(Sample::knightNovel));
    // The ranking is the exception and lists the adult novel for this user too.
    EXPECT_THAT(IdsOn(content.GetRankedContentNovels(NovelRankType::MONTH, 0, 20, false)), Contains(Sample::forestNovel));

    auto const tomorrow = DateTimeOffset::UtcNow() + TimeSpan::FromDays(1);
    // The identity is changed on the server, and GetUser brings it into the local account. The
    // novel then appears without a request, so the copy had it all along and hiding happens on
    // reading.
    app.Server->Set("/users/" + Sample::newReader + "/identityExpiredAt", tomorrow.ToUnixTimeMilliseconds());
    Await(app.Account->GetUser());
    app.Server.TakeRequests();
    EXPECT_THAT(IdsOn(content.GetContentNovels(0, ContentCategory::FantasyGeneral, 3, false)), Contains(Sample::forestNovel));
    EXPECT_THAT(app.Server.TakeRequests(), IsEmpty());
}

TEST(ContentService, ShowsEveryRowOnceAfterTheListChangedOnTheServer)
{
    auto const setOpen
        = [](TestServices& app, int64_t novelId, bool isOpen) { app.Server->Set(fmt::format("/novels/{}/isOpen", novelId), isOpen); };
    for (auto const opens : {true, false})
    {
        SCOPED_TRACE(opens ? "a novel appears" : "a novel disappears");
        TestServices app;
        auto const read = [&](int64_t cursor) { return app.Content->GetRecentlyPublishedNovels(FREE, cursor, 3, false); };
        auto const all = IdsOn(app.Content->GetRecentlyPublishedNovels(FREE, 0, 20, true));
        // Puts the second novel into the opposite state before the copy is filled, so that the
        // switch further down makes two stored pages out of date.
        setOpen(app, all[1], !opens);
        IdsOn(app.Content->GetRecentlyPublishedNovels(FREE, 0, 3, true));
        IdsOn(read(3));

        setOpen(app, all[1], opens);
        // The first pass starts from the outdated copy. It must show each row once, but the order
        // may differ, since a novel that appeared can come late.
        EXPECT_THAT(PageThrough(read), testing::UnorderedElementsAreArray(all));
        auto now = all;
        // 0 is no novel's id, so nothing is erased when the novel has appeared. The second pass
        // must then match the server's list in its order too.
        std::erase(now, opens ? 0 : all[1]);
        EXPECT_EQ(PageThrough(read), now);
    }
}

TEST(ContentService, DoesNotCountANovelFetchedSinglyAsARowOfItsList)
{
    TestServices app;
    auto const all = IdsOn(app.Content->GetContentNovelAll(0, ContentCategory::FantasyGeneral, 20));
    auto const read = [&](int64_t cursor) { return app.Content->GetContentNovels(cursor, ContentCategory::FantasyGeneral, 1, false); };
    IdsOn(read(0));
    app.Server.TakeRequests();
    // Reads novels singly that the paged list has not reached, each twice in a row.
    for (auto const novelId : {all.back(), all.back(), Sample::knightNovel, Sample::knightNovel})
        EXPECT_EQ(Await(app.Content->GetContentNovel(novelId, false)).Value()->Id, novelId);
    EXPECT_EQ(app.Server.TakeRequests().size(), 3);
    // If the last novel, known from its single fetch, counted as a row, the next page would start
    // too far on and a novel would be lost.
    EXPECT_EQ(PageThrough(read), all);
}

TEST(ContentService, PagesTheHistoryOfBothGradesWithoutAGap)
{
    TestServices app;
    // Leaves just the beginning of the history in the copy, so the pages below have to join stored
    // rows to fetched ones.
    Await(app.Content->FetchNovels(2));
    auto const history = [&](NovelGradeType grade)
    {
        return PageThrough(
            [&](int64_t cursor) { return app.Content->GetLibraryContentNovels(LibraryType::RECORDED, cursor, grade, 2, false); });
    };
    // Both grades are merged here: five free novels and the premium novel 6, which must neither be
    // dropped nor come twice where the pages meet.
    EXPECT_THAT(history(ALL), ElementsAre(1, 2, 3, 4, 5, 6));
    EXPECT_THAT(history(FREE), ElementsAre(1, 2, 3, 4, 5));
    EXPECT_THAT(history(PREMIUM), ElementsAre(6));
}

TEST(ContentService, ANovelComesFirstInTheHistoryOnceAnEpisodeOfItWasOpened)
{
    TestServices app;
    Await(app.Content->FetchNovels(20));
    auto const episodeId = Sample::Episode(Sample::roofNovel, 2);
    auto const first
        = [&] { return Await(app.Content->GetLibraryContentNovels(LibraryType::RECORDED, 0, ALL, 2, false)).Value().Items[0]; };
    // Fetching the episode alone does not count as opening it, so the history keeps its order.
    // Fetching its scripts does.
    Await(app.Content->GetContentEpisode(Sample::roofNovel, episodeId));
    EXPECT_EQ(first()->Id, Sample::rainNovel);

    Await(app.Content->GetContentEpisodeScripts(Sample::roofNovel, episodeId));
    EXPECT_EQ(first()->LastReadEpisode.Id, episodeId);
    EXPECT_EQ(first()->LastReadEpisode.Part, 2);
}

TEST(ContentService, WritesAFreshNovelIntoEveryListThatHoldsIt)
{
    TestServices app;
    auto& content = *app.Content;
    Await(content.FetchNovels(20));
    auto const episodeId = Sample::Episode(Sample::roofNovel, 1);
    auto const lines = Await(content.GetContentEpisodeScripts(Sample::roofNovel, episodeId)).Value().Scripts;
    ASSERT_TRUE(Await(content.SetEpisodeTimelinePosition(Sample::roofNovel, episodeId, lines[3].ScriptId(), lines[3].OrderId())).IsOk());
    EXPECT_EQ(Await(content.GetEpisodeRatingByUser(episodeId)).Value(), std::nullopt);
    // The title changes on the server only. The rating calls that follow bring the fresh novel in,
    // and the lists below must show the new title without a request.
    app.Server->Set("/novels/9/title", "새 제목");
    EXPECT_GT(Await(content.RateEpisode(Sample::roofNovel, episodeId, 8)).Value(), 0);
    EXPECT_EQ(Await(content.GetEpisodeRatingByUser(episodeId)).Value(), 8);
    app.Server.TakeRequests();

    auto const roofOn = [](Page page)
    {
        auto const novels = Await(std::move(page)).Value().Items;
        auto const found = std::ranges::find_if(novels, [](auto const& novel) { return novel->Id == Sample::roofNovel; });
        // A list without the novel gives a blank model, so the title check fails instead of
        // reading past the end. The novel is copied, as the list ends with this function.
        return found == novels.end() ? ContentNovelModel() : **found;
    };
    EXPECT_EQ(roofOn(content.GetContentNovels(0, ContentCategory::FantasyModern, 1, false)).Title, "새 제목");
    EXPECT_EQ(roofOn(content.GetRecentlyPublishedNovels(FREE, 0, 10, false)).Title, "새 제목");
    auto const ranked = roofOn(content.GetRankedContentNovels(NovelRankType::MONTH, 0, 20, false));
    EXPECT_EQ(ranked.Title, "새 제목");
    // The rank belongs to the entry in the ranked list and must survive when the fresh novel is
    // written over it.
    EXPECT_TRUE(ranked.Ranking);
    // The position set above also moves the novel to the front of the history, for both grades
    // that can show it.
    for (auto const grade : {ALL, FREE})
        EXPECT_THAT(IdsOn(content.GetLibraryContentNovels(LibraryType::RECORDED, 0, grade, 2, false)),
            ElementsAre(Sample::roofNovel, Sample::rainNovel));
    EXPECT_THAT(app.Server.TakeRequests(), IsEmpty());
}

TEST(ContentEpisodes, ArePagedInEitherOrderWithTheNovelsCover)
{
    TestServices app;
    auto const cover = Await(app.Content->GetContentNovel(Sample::rainNovel, false)).Value()->Cover;
    app.Server.TakeRequests();
    struct Step
    {
        EpisodeSortingOrder Order;
        int64_t Cursor;
        bool Force;
        std::vector<int64_t> Ids;
        bool HasNext;
        std::vector<std::string> Requests;
    };
    // Each order has its own copy, so the third step asks the server although the second did not;
    // None reads the copy of the oldest-first order. The forced read in the sixth step drops the
    // other order as well: the seventh repeats the fifth and has to ask again. A forced read also
    // fetches the novel before its episodes.
    for (auto const& step : std::vector<Step>{
             {ByNewestEpisodeNumber, 0, true, {104, 103}, true, {novelRequest, episodesRequest}},
             {ByNewestEpisodeNumber, 0, false, {104, 103}, true, {}},
             {ByOldestEpisodeNumber, 0, false, {101, 102}, true, {episodesRequest}},
             {EpisodeSortingOrder::None, 0, false, {101, 102}, true, {}},
             {ByNewestEpisodeNumber, 2, false, {102, 101}, false, {episodesRequest}},
             {ByOldestEpisodeNumber, 0, true, {101, 102}, true, {novelRequest, episodesRequest}},
             {ByNewestEpisodeNumber, 2, false, {102, 101}, false, {episodesRequest}},
         })
    {
        auto const page = Await(app.Content->GetContentEpisodes(Sample::rainNovel, step.Order, step.Cursor, 2, step.Force)).Value();
        EXPECT_EQ(IdsOf(page.Items), step.Ids);
        EXPECT_EQ(page.HasNextPage, step.HasNext);
        // The cover is the novel's and is expected on the episodes in every step, including those
        // that request no novel.
        EXPECT_EQ(page.Items.back()->Cover, cover);
        EXPECT_EQ(app.Server.TakeRequests(), step.Requests);
    }
}

TEST(ContentEpisodes, SkipNoneAfterAnEarlierOneWasClosed)
{
    TestServices app;
    auto const read = [&](int64_t cursor, bool force)
    { return IdsOf(Await(app.Content->GetContentEpisodes(Sample::rainNovel, ByOldestEpisodeNumber, cursor, 2, force)).Value().Items); };
    EXPECT_THAT(read(0, true), ElementsAre(101, 102));
    // With 101 closed, the server's rows are 102, 103 and 104, so row 2 there is 104. The reader
    // has seen 102 last, and going by the bare cursor would skip 103.
    app.Server->Set("/episodes/101/isOpen", false);
    EXPECT_THAT(read(2, false), ElementsAre(103, 104));
}

TEST(ContentEpisodes, KeepUpWithTheReader)
{
    TestServices app;
    auto& content = *app.Content;
    auto const first
        = [&] { return Await(content.GetContentEpisodes(Sample::roofNovel, ByOldestEpisodeNumber, 0, 1, false)).Value().Items.front(); };
    auto const episode = first();
    EXPECT_FALSE(episode->Record.IsValid());
    auto const line = Await(content.GetContentEpisodeScripts(Sample::roofNovel, episode->Id)).Value().Scripts[3];
    Await(content.SetEpisodeTimelinePosition(Sample::roofNovel, episode->Id, line.ScriptId(), line.OrderId()));
    // Read without force, so the stored episode itself must have taken over the new position.
    EXPECT_EQ(first()->Record.ScriptId, line.ScriptId());

    EXPECT_EQ(Await(content.GetNextContentEpisode(Sample::roofNovel, episode->Id)).Value()->PartNumber, 2);
    // The fourth episode is the last one. Having no successor is a success with an empty value,
    // and it must not be announced as a global error either.
    EXPECT_FALSE(Await(content.GetNextContentEpisode(Sample::roofNovel, Sample::Episode(Sample::roofNovel, 4))).Value());
    EXPECT_THAT(app.Server.TakeGlobalErrors(), IsEmpty());

    auto const pass = Await(app.Passes->GetSubscriptionPass(NovelPaymentMethod::PremiumPass)).Value();
    // A premium episode is open for as long as the pass, so the licence takes its expiry from
    // there.
    EXPECT_EQ(
        Await(content.GetContentEpisode(Sample::knightNovel, Sample::Episode(Sample::knightNovel, 1))).Value()->LicenseState.ExpiredAt,
        pass.ExpiredAt);

    // Opening the scripts also needs the pass and the episode. If any of the three requests fails,
    // the whole call does.
    for (auto const* const failing : {"GET /content/novel/episode/scripts", "GET /user/pass", "GET /content/novel/episode"})
    {
        app.Server.FailNext(failing);
        EXPECT_FALSE(Await(content.GetContentEpisodeScripts(Sample::roofNovel, episode->Id)).IsOk()) << failing;
    }
}

TEST(FavoriteNovelService, AnswersFromItsCopyAndKeepsTheLibraryInStep)
{
    TestServices app;
    auto& favorites = *app.Favorites;
    auto const library = [&] { return IdsOn(app.Content->GetLibraryContentNovels(LibraryType::FAVORITE, 0, ALL, 4, false)); };
    Await(favorites.FetchFavoriteNovels());
    EXPECT_THAT(library(), ElementsAre(1, 2, 4, 12));
    // A failed refresh must not throw away the copy that was fetched before; the answers below
    // still come from it.
    app.Server.FailNext("GET /content/novel/favorites");
    EXPECT_FALSE(Await(favorites.FetchFavoriteNovels()).IsOk());
    app.Server.TakeRequests();

    EXPECT_TRUE(Await(favorites.IsFavorite(Sample::moonNovel)).Value());
    EXPECT_FALSE(Await(favorites.AllowsNotification(Sample::moonNovel)).Value());
    // The novel is a favourite without notifications already, so asking for that same state sends
    // nothing.
    EXPECT_TRUE(Await(favorites.RegisterFavorite(Sample::moonNovel)).IsOk());
    EXPECT_TRUE(Await(favorites.UnregisterNotification(Sample::moonNovel)).IsOk());
    EXPECT_THAT(app.Server.TakeRequests(), IsEmpty());

    EXPECT_FALSE(Await(favorites.IsFavorite(Sample::knightNovel)).Value());
    // Notifications belong to a favourite, so for any other novel the question is an error rather
    // than false.
    EXPECT_FALSE(Await(favorites.AllowsNotification(Sample::knightNovel)).IsOk());
    app.Server.FailNext("GET /content/novel/favorite");
    // The "no" from before was not kept. The server is asked again, and its failure is passed on
    // instead of being read as "not a favourite".
    EXPECT_FALSE(Await(favorites.IsFavorite(Sample::knightNovel)).IsOk());

    Await(favorites.RegisterNotification(Sample::moonNovel));
    Await(favorites.RegisterFavorite(Sample::knightNovel));
    Await(favorites.UnregisterFavorite(Sample::rainNovel));
    app.Server.TakeRequests();
    EXPECT_TRUE(Await(favorites.AllowsNotification(Sample::moonNovel)).Value());
    EXPECT_TRUE(Await(favorites.IsFavorite(Sample::knightNovel)).Value());
    // The stored library follows the changes without a request: knight, 6, has been sorted in and
    // rain, 1, is gone from 1, 2, 4, 12.
    EXPECT_THAT(library(), ElementsAre(2, 4, 6, 12));
    EXPECT_THAT(app.Server.TakeRequests(), IsEmpty());
    EXPECT_FALSE(Await(favorites.IsFavorite(Sample::rainNovel)).Value());
}

TEST(EventBannerService, AddsTheBuiltInBannersAndHidesAdultOnes)
{
    TestServices app;
    auto const service = app.Keep<EventBannerService>(app.Account, app.Keep<Network::NetworkEventBannerRepository>());
    app.Server->Set("/banners", ParseJson(R"([
        {"imageUri": "banner-1.png", "linkUri": "common", "bannerType": "COMMON"},
        {"imageUri": "banner-2.png", "linkUri": "adult", "bannerType": "MAIN", "isAdultOnly": true},
        {"imageUri": "banner-3.png", "linkUri": "premium", "bannerType": "PREMIUM"}])"));
    auto const links = [&](EventBannerType type)
    {
        auto const banners = Await(service->GetEventBanners(type)).Value();
        return ToVector(banners | std::views::transform(&EventBannerModel::LinkUri));
    };
    // Banners of the type COMMON are shown in either place. On the main page the three built-in
    // ones follow those from the server.
    EXPECT_THAT(links(EventBannerType::MAIN), ElementsAre("common", "adult", "", "/workshop", "/customizing"));
    app.Server.FailNext("GET /operation/event/banners/premium");
    // When the premium request fails, the built-in banners fill in and the result still counts as
    // a success. The next read succeeds and shows the server's banners alone.
    EXPECT_THAT(links(EventBannerType::PREMIUM), ElementsAre("", "/workshop", "/customizing"));
    EXPECT_THAT(links(EventBannerType::PREMIUM), ElementsAre("common", "premium"));
    // The sample user before was allowed to see the adult banner; the new reader has no verified
    // identity.
    app.SignIn(Sample::newReader);
    EXPECT_THAT(links(EventBannerType::MAIN), Not(Contains("adult")));
}

}

}
