#include "tests/api/support/RepositoryTest.h"

namespace Plumvine::Testing
{

namespace
{

using enum ErrorCode;
using enum NovelGradeType;
using enum EpisodeSortingOrder;
using Ids = std::vector<int64_t>;

class Reading : public RepositoryTest
{
protected:
    Reading() { server.SignIn(); }

    auto Episode(int64_t id) { return episodes->GetContentEpisode(id, {}); }
};

TEST_F(Reading, EachListHasItsOwnNovelsInItsOwnOrder)
{
    struct Case
    {
        char const* Name;
        Task<Result<ContentNovelsModel>> Page;
        Ids Expected;
    };
    Case cases[] = {
        {"updated", novels->GetContentNovels(FREE, 0, 20, {}), {1, 4, 7, 9, 3, 8, 10, 12, 5, 2}},
        {"category", novels->GetContentNovels(FREE, 0, 20, Category::Romance_Modern), {1, 10}},
        {"category of all grades", novels->GetContentNovels(ALL, 0, 20, Category::Romance_Modern), {1, 10, 11}},
        {"empty category", novels->GetContentNovels(FREE, 0, 20, Category::Romance_BL), {}},
        {"premium", novels->GetContentNovels(PREMIUM, 0, 1, {}), {6, 11}},
        {"premium category", novels->GetContentNovels(PREMIUM, 0, 20, Category::Romance_Fantasy), {6}},
        {"day", novels->GetRankedContentNovels(NovelRankType::DAY, 0, 5), {2, 7, 1, 12, 5}},
        {"week", novels->GetRankedContentNovels(NovelRankType::WEEK, 0, 4), {9, 1, 2, 7}},
        {"month", novels->GetRankedContentNovels(NovelRankType::MONTH, 0, 3), {1, 2, 10}},
        {"read", novels->GetLibraryContentNovels(LibraryType::RECORDED, 0, 20, {}), {1, 2, 3, 4, 5, 6}},
        {"read premium", novels->GetLibraryContentNovels(LibraryType::RECORDED, 0, 20, PREMIUM), {6}},
        {"favourites", novels->GetLibraryContentNovels(LibraryType::FAVORITE, 0, 20, {}), {1, 2, 4, 12}},
        {"title or author", novels->GetFilteredContentNovels(FilterType::KEYWORD, 0, 20, "달빛"), {9, 8, 10, 2, 11}},
        {"tag", novels->GetFilteredContentNovels(FilterType::HASHTAG, 0, 20, "서점"), {1, 2}},
        {"part of a tag", novels->GetFilteredContentNovels(FilterType::HASHTAG, 0, 20, "직진"), {}},
        {"author", novels->GetFilteredContentNovels(FilterType::AUTHOR, 0, 20, "매화필"), {4}},
        {"new", novels->GetRecentlyPublishedNovels(FREE, 0, 4), {8, 7, 9, 12}},
        {"new premium", novels->GetRecentlyPublishedNovels(PREMIUM, 0, 20), {6, 11}},
    };
    for (auto& [name, page, expected] : cases)
        EXPECT_EQ(IdsOf(Got(std::move(page)).Items), expected) << name;

    Refused(novels->GetRecentlyPublishedNovels(ALL, 0, 20), ErrorCode{404});
    Refused(novels->GetContentNovels(FREE, -1, 20, {}), INVALID_PARAM);
    Handled(novels->GetFilteredContentNovels(FilterType::NONE, 0, 20, "x"), INVALID_PARAM);
}

TEST_F(Reading, PagesTellWhereTheyStandInTheList)
{
    struct Case
    {
        int64_t Cursor;
        int Count;
        int64_t Last;
        bool HasNext;
    };
    for (auto const [cursor, count, last, hasNext] :
        {Case{0, 5, 4, true}, {6, 5, 10, true}, {7, 5, 11, false}, {10, 5, 11, false}, {12, 5, 11, false}})
    {
        auto const page = Got(novels->GetContentNovels(ALL, cursor, count, {}));
        EXPECT_EQ(std::tuple(page.StartIndex, page.LastIndex, page.HasNext, page.Count), std::tuple(cursor, last, hasNext, 12));
        EXPECT_EQ(page.Items.Count(), last - cursor + 1);
    }
    auto const newest = Got(episodes->GetContentEpisodes(Sample::rainNovel, ByNewestEpisodeNumber, 1, 2, {}));
    EXPECT_EQ(std::tuple(IdsOf(newest.Items), newest.LastIndex, newest.HasNextPage), std::tuple(Ids{103, 102}, 2, true));
    EXPECT_EQ(IdsOf(Got(episodes->GetContentEpisodes(Sample::rainNovel, ByOldestEpisodeNumber, 2, 9, {})).Items), (Ids{103, 104}));
}

TEST_F(Reading, TheHomeScreenHasRankChangesRecommendationsAndBanners)
{
    auto const ranked = Got(novels->GetRankedContentNovels(NovelRankType::DAY, 0, 5)).Items;
    EXPECT_THAT(Each(ranked, [](auto const& novel) { return novel->Ranking->PreviousRanking; }), ElementsAre(3, 0, 2, 4, 10));
    EXPECT_EQ(ranked[1]->Ranking, (NovelRankingModel{0, 2, 8110}));

    using Cause = NovelRecommendSource::CauseType;
    auto const groups = Got(novels->GetRecommendNovels(FREE, 3));
    EXPECT_EQ(groups[0].Source, (NovelRecommendSource{Cause::NOVEL, "비가 그친 뒤"}));
    EXPECT_EQ(IdsOf(groups[0].Items), (Ids{10, 9, 7}));
    EXPECT_EQ(groups[1].Source, (NovelRecommendSource{Cause::CATEGORY, "", Category::Romance}));
    EXPECT_EQ(IdsOf(Got(novels->GetRecommendNovels(PREMIUM, 3)).front().Items), Ids{11});

    server->Set("/banners/1/bannerType", "PREMIUM");
    server->Set("/banners/2/expiredAt", 1);
    auto const main = Got(banners->GetEventBanners(EventBannerType::MAIN));
    EXPECT_THAT(Each(main, &EventBannerModel::LinkUri), ElementsAre("/content/novels/1"));
    EXPECT_EQ(WidthOfPictureAt(main.front().ImageUri), 920);
    EXPECT_EQ(Got(banners->GetEventBanners(EventBannerType::PREMIUM)).Count(), 2);
    EXPECT_EQ(Got(banners->GetEventBanners(EventBannerType::COMMON)).Count(), 2);
    EXPECT_EQ(Got(serverSetting->GetServerSetting()),
        (ServerSettingModel{TicketUseMethod::General, true, 5, TimeSpan::FromHours(1), 1000, 1000, 10'000}));
}

TEST_F(Reading, ANovelAndItsEpisodeComeAsModels)
{
    auto const novel = *Got(novels->GetContentNovel(Sample::rainNovel));
    EXPECT_EQ(novel.Author, (AuthorModel{novel.Author.Id, "윤슬", "새벽출판", AuthorType::Pro}));
    EXPECT_EQ(std::tuple(novel.Category, novel.HashTags[1], novel.EpisodeCount, novel.FirstEpisodeId, novel.PaymentMethod),
        std::tuple(ContentCategory::RomanceModern, "서점", 4, 101, NovelPaymentMethod::ExclusivePaid));
    EXPECT_EQ(novel.Cover, (CoverSource{ImageSourceType::Template, 1}));
    EXPECT_EQ(novel.Setting, (NovelSettingModel{{3}, {true, 2, 3}, {true, 4}}));
    EXPECT_EQ(std::tuple(novel.Statistic.ViewCount, novel.Statistic.RatingCount), std::tuple(842'310, 3204));
    EXPECT_NEAR(novel.Statistic.Rating, 4.8, 0.01);
    EXPECT_EQ(novel.LastReadEpisode, (LastReadEpisodeModel{103, "골목 끝 서점", 3, novel.LastReadEpisode.ReadAt}));
    EXPECT_EQ(novel.Status(), ContentStateType::UPDATED);
    EXPECT_TRUE(Got(novels->GetContentNovel(Sample::forestNovel))->Cover.IsAdultContent);

    auto const last = *Got(episodes->GetNextContentEpisode(103, {}));
    EXPECT_EQ(std::tuple(last.Id, last.NovelId, last.Title, last.PartNumber, last.IsLastPart), std::tuple(104, 1, "덜 마른 우산", 4, true));
    EXPECT_EQ(last.Publish, (EpisodePublishInfo{true, novel.UpdatedAt}));
    EXPECT_FALSE(last.Record.IsValid() || Got(Episode(103))->IsLastPart);
    EXPECT_FALSE(Got(episodes->GetNextContentEpisode(104, {})));
}

TEST_F(Reading, ViewsLeaveTheDailyRankingButThoseOfTheSamplesStay)
{
    auto const ranking = [&]
    {
        return Each(Got(novels->GetRankedContentNovels(NovelRankType::DAY, 0, 20)).Items,
            [](auto const& novel) { return std::pair(novel->Id, *novel->Ranking); });
    };
    auto const before = ranking();
    Got(scripts->GetContentEpisodeScripts(902));
    EXPECT_NE(ranking(), before);
    AdvanceWallClock(TimeSpan::FromDays(3));
    EXPECT_EQ(ranking(), before);
}

TEST_F(Reading, ReadingLeavesARecordAndCountsAsAView)
{
    auto const viewsOfTheDay = [&]
    {
        auto const ranked = Got(novels->GetRankedContentNovels(NovelRankType::DAY, 0, 20)).Items;
        return (*std::ranges::find(ranked, Sample::roofNovel, [](auto const& novel) { return novel->Id; }))->Ranking->PeriodViewCount;
    };
    auto const before = std::pair(viewsOfTheDay(), Got(Episode(902))->Statistic.ViewCount);
    auto const lines = Got(scripts->GetContentEpisodeScripts(902)).Scripts;
    EXPECT_TRUE(lines.front().As<BackgroundScriptModel>());
    EXPECT_EQ(lines.back().OrderId(), lines.Count() - 1);
    EXPECT_EQ(std::pair(viewsOfTheDay() - 1, Got(Episode(902))->Statistic.ViewCount - 1), before);
    EXPECT_EQ(Got(novels->GetUnreadEpisodeCount(Sample::roofNovel)), 3);
    EXPECT_EQ(Got(novels->GetLibraryContentNovels(LibraryType::RECORDED, 0, 1, FREE)).Items.front()->LastReadEpisode.Id, 902);

    auto const first = Got(Episode(902))->Record;
    AdvanceWallClock(TimeSpan::FromMinutes(1));
    Got(episodes->SetEpisodeTimelinePosition(902, lines[7].ScriptId(), 7));
    auto const record = Got(Episode(902))->Record;
    EXPECT_EQ(record, (ContentEpisodeRecordModel{lines[7].ScriptId(), 7, first.FirstReadAt, record.LastReadAt}));
    EXPECT_GT(record.LastReadAt, first.LastReadAt);
}

TEST_F(Reading, ASecondRatingReplacesTheFirst)
{
    server->Set("/episodes/901/ratingSum", 10);
    server->Set("/episodes/901/ratingCount", 1);
    EXPECT_EQ(Got(episodes->GetEpisodeRatingByUser(901)), std::nullopt);
    EXPECT_FLOAT_EQ(Got(episodes->RateEpisode(901, 2)), 3);
    EXPECT_FLOAT_EQ(Got(episodes->RateEpisode(901, 8)), 4.5);
    EXPECT_EQ(Got(episodes->GetEpisodeRatingByUser(901)), 8);
}

TEST_F(Reading, FavouritesAreKeptWithTheirNoticeFlag)
{
    Handled(favorites->FindByNovelId(9), INVALID_NOVEL_ID);
    EXPECT_EQ(Got(favorites->Create(9)), (FavoriteNovelPacket{9, true}));
    EXPECT_EQ(Got(favorites->Update({9, false})), (FavoriteNovelPacket{9, false}));
    EXPECT_EQ(Got(favorites->Create(9)), Got(favorites->FindByNovelId(9)));
    EXPECT_EQ(Await(favorites->Delete(4)), OK);
    EXPECT_THAT(Each(Got(favorites->FindAll()), &FavoriteNovelPacket::NovelId), ElementsAre(1, 2, 12, 9));
}

TEST_F(Reading, WhatIsClosedUnpaidOrUnknownIsRefused)
{
    server->Set("/novels/2/isOpen", false);
    server->Set("/episodes/902/isOpen", false);
    server->Set("/episodes/301/isOpen", false);
    Got(novels->ReportContentNovel(9, 1, "spam"));
    ExpectNoChange(
        [&]
        {
            Refused(novels->GetContentNovel(99), INVALID_NOVEL_ID);
            Refused(novels->GetContentNovel(2), IS_NOT_OPENED_NOVEL);
            Refused(novels->GetContentNovel(3), IS_NOT_OPENED_NOVEL);
            Refused(characters->FindByNovelId(2), IS_NOT_OPENED_NOVEL);
            Refused(novels->ReportContentNovel(9, 2, ""), ALREADY_REPORT_NOVEL);
            Refused(Episode(99), INVALID_EPISODE_ID);
            Refused(Episode(201), IS_NOT_OPENED_NOVEL);
            Refused(Episode(902), IS_NOT_OPENED_EPISODE);
            Refused(scripts->GetContentEpisodeScripts(902), IS_NOT_OPENED_EPISODE);
            Refused(scripts->GetContentEpisodeScripts(104), INVALID_EPISODE_LICENSE);
            Refused(episodes->SetEpisodeTimelinePosition(104, 1, 1), INVALID_EPISODE_LICENSE);
            Refused(episodes->RateEpisode(104, 5), INVALID_EPISODE_LICENSE);
            Refused(episodes->RateEpisode(101, 11), INVALID_PARAM);
            Refused(favorites->Create(99), INVALID_NOVEL_ID);
            Refused(favorites->Update({9, true}), INVALID_NOVEL_ID);
            Handled(episodes->IncreaseAdRewardCount("code"), UNKNOWN_ERROR);
        });
    EXPECT_EQ(Got(episodes->GetNextContentEpisode(901, {}))->Id, 903);
    EXPECT_EQ(Got(novels->GetContentNovel(9))->EpisodeCount, 3);
    EXPECT_EQ(Got(novels->GetContentNovels(ALL, 0, 20, {})).Count, 10);

    server->Set("/episodes/104/isOpen", false);
    server.SignIn(Sample::yunseul);
    Got(scripts->GetContentEpisodeScripts(104));
    Refused(episodes->RateEpisode(101, 10), TRY_RATE_OWN_EPISODE);
    Refused(novels->ReportContentNovel(1, 0, ""), TRY_REPORT_OWN_NOVEL);
}

}

}
