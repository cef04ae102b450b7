#include "api/WebServiceHelper.h"
#include "tests/api/support/RepositoryTest.h"

namespace Plumvine::Testing
{

namespace
{

using enum ErrorCode;
using enum EpisodeScriptState;
using Lines = List<ManagedEpisodeScriptModel>;

constexpr auto sports = Category::Sports;
constexpr auto female = CharacterGenderType::Female;

NarrationScriptModel Narration(int64_t orderId, int64_t scriptId = -1)
{
    return {scriptId, orderId, 101, "line " + std::to_string(orderId)};
}

std::vector<IEpisodeScriptModel> WithoutIds(Lines const& lines)
{
    return Each(lines, [](auto const& line) { return EpisodeScriptUtility::With(*line.Script, -1); });
}

class Workshop : public RepositoryTest
{
protected:
    Workshop() { server.SignIn(Sample::yunseul); }

    int64_t NewNovel() { return Got(ownNovels->CreateNovel("Title", sports, "", {}, 3, false, nullptr))->Id; }
    auto NewEpisode(int64_t novelId, int part) { return ownEpisodes->CreateEpisode(novelId, part, 1, Chain({BackgroundScriptModel()})); }
    auto SetOpen(int64_t novelId, bool isOpen) { return ownNovels->UpdateNovel(novelId, "Title", sports, isOpen, false); }
    auto MoveTo(int64_t episodeId, int part) { return ownEpisodes->UpdateEpisode(episodeId, {}, "", {}, part); }

    auto SetCover(int64_t novelId, bool useTemplate, int64_t coverId, std::shared_ptr<Texture> texture = nullptr)
    {
        return ownNovels->UpdateNovel(novelId, "Title", sports, "", {}, useTemplate, coverId, false, std::move(texture));
    }

    List<CharacterPartPacket> const parts{{1001, -1, "F6D3BDFF", "E3AE94FF"}, {201, -1, "4A2E36FF", "3C242BFF"}};
};

TEST_F(Workshop, ANovelKeepsWhatItWasGivenAlsoWhenThatCameWithAPicture)
{
    auto const novel
        = Got(ownNovels->CreateNovel("제목 \"1\"", Category::Romance_BL, "two\r\n\r\nlines", {"a", "비"}, 0, true, Picture(7)));
    EXPECT_EQ(std::tuple(novel->Title, novel->Category, novel->Synopsis, novel->AuthorNickname, novel->PaymentMethod, novel->Publish),
        std::tuple("제목 \"1\"", Category::Romance_BL, "two\r\n\r\nlines", "윤슬", NovelPaymentMethod::Free, EpisodePublishInfo()));
    EXPECT_THAT(novel->HashTags, ElementsAre("a", "비"));
    EXPECT_TRUE(novel->Cover.IsAdultContent);
    EXPECT_EQ(WidthOfPictureAt(novel->Cover.Url), 7);
    EXPECT_THAT(IdsOf(Got(ownNovels->GetNovels(0, 20)).Items), ElementsAre(novel->Id, Sample::rainNovel));

    NovelSettingModel const setting{{5}, {true, 3, 7}, {false, 9}};
    EXPECT_EQ(Got(novelSettings->UpdateNovelSetting(novel->Id, setting)), setting);
    EXPECT_EQ(Got(novelSettings->GetNovelSetting(novel->Id)), setting);

    Got(ownNovels->DeleteNovel(novel->Id));
    Refused(ownNovels->GetNovel(novel->Id), IS_DELETED_NOVEL);
    EXPECT_EQ(Got(ownNovels->GetNovels(0, 20)).Items.Count(), 1);
    EXPECT_EQ(Visit(novel->Cover.Url).Status, 404);
}

TEST_F(Workshop, TheCoverIsATemplateOrTheOneUpload)
{
    auto const id = NewNovel();
    EXPECT_EQ(Got(SetCover(id, false, 0))->Cover, (CoverSource{ImageSourceType::Template, 3}));
    auto const firstAddress = Got(SetCover(id, false, 0, Picture(5)))->Cover.Url;
    auto const coverId = Got(CallGetNovelCoversAPI(id)).Covers.at(0).CoverId;
    Refused(CallDeleteNovelCoverAPI(id, coverId), TRY_DELETE_SELECTED_COVER);
    EXPECT_EQ(WidthOfPictureAt(firstAddress), 5);

    auto const replaced = Got(CallUpdateNovelCoverAPI(id, coverId, Picture(6)));
    EXPECT_NE(replaced.CoverUrl, firstAddress);
    EXPECT_EQ(WidthOfPictureAt(replaced.CoverUrl), 6);
    EXPECT_EQ(Got(SetCover(id, true, 8))->Cover, (CoverSource{ImageSourceType::Template, 8}));
    EXPECT_EQ(Got(SetCover(id, false, coverId))->Cover, (CoverSource{ImageSourceType::Url, 0, replaced.CoverUrl}));

    Got(SetCover(id, true, 8));
    Got(CallDeleteNovelCoverAPI(id, coverId));
    EXPECT_THAT(Got(CallGetNovelCoversAPI(id)).Covers, IsEmpty());
    Refused(SetCover(id, false, coverId), INVALID_NOVEL_COVER_ID);
    Handled(CallUpdateNovelCoverAPI(id, coverId, Picture(6)), INVALID_NOVEL_COVER_ID);
    EXPECT_THROW(Await(CallUpdateNovelCoverAPI(id, coverId, nullptr)), OperationCanceled);
}

TEST_F(Workshop, EpisodesTakeFreeNumbersAndTheLowestOpensWithItsNovel)
{
    auto const id = NewNovel();
    auto const page = [&] { return Got(ownEpisodes->GetEpisodes(id, 0, 20)); };
    EXPECT_THAT(*page().AvailableParts, ElementsAre(1));
    Refused(SetOpen(id, true), TRY_OPEN_EMPTY_NOVEL);

    auto const fifth = Got(NewEpisode(id, 5)).Episode->Id;
    auto const second = Got(NewEpisode(id, 2)).Episode->Id;
    EXPECT_THAT(*page().AvailableParts, ElementsAre(1, 3, 4, 6));
    EXPECT_THAT(IdsOf(page().Items), ElementsAre(fifth, second));
    EXPECT_EQ(Got(MoveTo(fifth, 3))->PartNumber, 3);

    auto const novel = Got(SetOpen(id, true));
    EXPECT_EQ(std::tuple(novel->Publish.IsPublished, novel->EpisodeCount, novel->PublishedEpisodeCount), std::tuple(true, 2, 1));
    auto const opened = Got(ownEpisodes->GetEpisode(second))->Publish;
    EXPECT_TRUE(opened.IsPublished);

    AdvanceWallClock(TimeSpan::FromMinutes(1));
    EXPECT_FALSE(Got(ownEpisodes->UpdateEpisode(second, {}, "ignored", false, {}))->Publish.IsPublished);
    EXPECT_EQ(Got(ownEpisodes->UpdateEpisode(second, {}, "", true, {}))->Publish, opened);
    EXPECT_GT(Got(ownNovels->GetNovel(id))->UpdatedAt, novel->UpdatedAt);
    EXPECT_EQ(Got(ownEpisodes->UpdateEpisode(second, 2, "one", {}, {}))->Title, "one");
    auto const titled = Got(ownEpisodes->UpdateEpisode(second, {}, "two", {}, {}));
    EXPECT_EQ(std::tuple(titled->Title, titled->TitleTransitionId, titled->Publish), std::tuple("two", 2, opened));

    Got(ownEpisodes->DeleteEpisode(second));
    Refused(ownEpisodes->GetEpisode(second), IS_DELETED_EPISODE);
    EXPECT_EQ(page().TotalEpisodeCount, 1);
    EXPECT_THAT(*page().AvailableParts, ElementsAre(1, 2, 4));
}

TEST_F(Workshop, LinesOfEveryKindComeBackAndAreChangedInOneStep)
{
    BackgroundScriptModel const background{-1, 0, 3, 2, 1, true, false};
    CharacterScriptModel const speech{-1, 7, 101, CharacterPosition::RightMost, 102, 103, false, true, 2, "안녕"};
    IllustrationScriptModel const picture{-1, 2, {ImageSourceType::Url, 44}};
    auto const created = Got(ownEpisodes->CreateEpisode(Sample::rainNovel, 5, 1, Chain({background, speech, picture, Narration(3)})));
    EXPECT_THAT(WithoutIds(created.Scripts), ElementsAre(background, speech, picture, Narration(3)));
    auto const ids = Each(created.Scripts, [](auto const& line) { return line.Script->ScriptId(); });

    AdvanceWallClock(TimeSpan::FromMinutes(1));
    auto const stored = Got(ownScripts->UpdateScripts(created.Episode->Id, 9,
        {{ADDED, Narration(9, ids[0]), 3}, {UPDATED, Narration(7, ids[1]), 9}, {DELETED, created.Scripts[2].Script}}));
    EXPECT_THAT(WithoutIds(stored), ElementsAre(background, Narration(7), Narration(9), Narration(3)));
    EXPECT_EQ(stored[1], (ManagedEpisodeScriptModel{NONE, Narration(7, ids[1]), 9}));
    EXPECT_THAT(ids, testing::Not(testing::Contains(stored[2].Script->ScriptId())));

    auto const read = Got(ownScripts->GetScripts(created.Episode->Id));
    EXPECT_EQ(read.Scripts.Items(), stored.Items());
    EXPECT_EQ(read.CursorPosition, 9);
    EXPECT_GT(read.UpdatedAt, created.Episode->ScriptUpdatedAt.ToUnixTimeMilliseconds());
    EXPECT_EQ(read.UpdatedAt, Got(ownEpisodes->GetEpisode(created.Episode->Id))->ScriptUpdatedAt.ToUnixTimeMilliseconds());

    server.TakeRequests();
    EXPECT_THAT(Got(ownScripts->UpdateScripts(created.Episode->Id, 0, {})), IsEmpty());
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
}

TEST_F(Workshop, CharactersBelongToANovelOrToTheSharedSet)
{
    auto const shared = Got(characters->Create(0, "미나", " ", female, parts, Picture(9)));
    EXPECT_EQ(shared, (CharacterPacket{0, shared.Id, "미나", "", female, parts.Items(), shared.PortraitUrl, shared.CreatedAt}));
    EXPECT_EQ(WidthOfPictureAt(shared.PortraitUrl), 9);
    auto const renamed = Got(characters->Update(shared.Id, "민아", "언니", female, parts, nullptr));
    EXPECT_EQ(renamed, shared.With({.Name = "민아", .Nickname = "언니"}));
    EXPECT_EQ(Got(characters->FindById(shared.Id)), renamed);

    auto const extra = Got(characters->Create(Sample::rainNovel, "손님", "", female, parts, nullptr));
    EXPECT_THAT(Got(characters->FindByNovelId(0)), ElementsAre(renamed));
    EXPECT_THAT(Got(CallGetCharacterEpisodeIdsAPI(101)), ElementsAre(101, 102, 103, 104));
    EXPECT_THAT(Got(CallGetCharacterEpisodeIdsAPI(extra.Id)), IsEmpty());
    EXPECT_EQ(Await(characters->Delete(extra.Id)), OK);

    // The character is stored all the same, so it does not count as refused.
    server.FailNext("POST /workshop/character/portrait");
    EXPECT_FALSE(IsRefusal(Await(characters->Update(shared.Id, "미나", "", female, parts, Picture(3))).Error()));
    EXPECT_THAT(server.TakeGlobalErrors(), ElementsAre(INVALID_PARAM));

    server.SignIn(Sample::haru);
    EXPECT_THAT(Got(characters->FindByNovelId(0)), IsEmpty());
    auto const cast = Got(characters->FindByNovelId(Sample::rainNovel));
    EXPECT_THAT(Each(cast, &CharacterPacket::Id), ElementsAre(101, 102, 103, 104, 105));
    EXPECT_EQ(WidthOfPictureAt(cast.front().PortraitUrl), 256);
}

TEST_F(Workshop, AnEpisodeHoldsFiveIllustrationsWhichItsReadersGet)
{
    std::vector<IllustrationModel> uploaded;
    for (int width = 1; width <= 5; ++width)
        uploaded.push_back(Got(illustrations->Upload(Sample::rainNovel, 101, Picture(width))));
    Refused(illustrations->Upload(Sample::rainNovel, 101, Picture(6)), UPLOAD_ILLUST_COUNT_LIMIT);
    Handled(illustrations->Upload(Sample::rainNovel, 102, nullptr), INVALID_PARAM);

    auto const formerAddress = uploaded[1].Url;
    uploaded[1] = Got(illustrations->Update(101, uploaded[1].Id, Picture(8)));
    EXPECT_EQ(std::pair(WidthOfPictureAt(formerAddress), WidthOfPictureAt(uploaded[1].Url)), std::pair(0, 8));
    Got(illustrations->Delete(101, uploaded.back().Id));
    uploaded.pop_back();
    EXPECT_EQ(Got(illustrations->FindByEpisodeId(101)).Illustrations.Items(), uploaded);

    server.SignIn(Sample::haru);
    EXPECT_EQ(Got(scripts->GetContentEpisodeScripts(101)).Illustrations.Items(), uploaded);
}

TEST_F(Workshop, WhatBreaksARuleChangesNothing)
{
    auto const lines = Got(ownScripts->GetScripts(101)).Scripts;
    auto const save = [&](Lines changes) { return ownScripts->UpdateScripts(101, 0, std::move(changes)); };
    auto const upload = [&](Bytes file)
    {
        return Request(
            {HttpMethod::Patch, "/workshop/novel", {{"novelId", 1}, {"title", "New"}}, {}, ApiAttachment{"cover", std::move(file)}});
    };
    auto hugePicture = ToBytes("\xFF\xD8\xFF");
    hugePicture.resize(9 << 20);
    SetFor(Sample::yunseul, "identityExpiredAt", 0);
    ExpectNoChange(
        [&]
        {
            Refused(ownNovels->GetNovel(99), INVALID_NOVEL_ID);
            Refused(ownNovels->CreateNovel("Title", sports, "", {}, 1, true, nullptr), NEED_TO_VERIFY_IDENTITY);
            Refused(ownNovels->CreateNovel(" ", sports, "", {}, 0, false, Picture(1)), INVALID_PARAM);
            Refused(ownNovels->CreateNovel("Title", Category{7}, "", {}, 1, false, nullptr), INVALID_PARAM);
            Refused(SetCover(1, true, CoverSource::NOT_VERIFY_COVER_ID), INVALID_NOVEL_COVER_ID);
            Refused(upload(ToBytes("<svg/>")), INVALID_PARAM);
            Refused(upload(hugePicture), UPLOAD_COVER_SIZE_LIMIT);
            Refused(novelSettings->UpdateNovelSetting(1, {{0}, {true, 1, 3}, {true, 3}}), FREE_PART_MIN_RANGE);
            Refused(novelSettings->UpdateNovelSetting(1, {{5}, {false, 1, 3}, {false, 3}}), MUST_BE_ALLOW_TO_POSSESS);
            Refused(novelSettings->UpdateNovelSetting(1, {{5}, {true, -1, 3}, {true, 3}}), INVALID_PARAM);

            Refused(ownEpisodes->GetEpisode(99), INVALID_EPISODE_ID);
            Refused(NewEpisode(1, 4), INVALID_EPISODE_PART);
            Refused(NewEpisode(1, INT_MAX), INVALID_EPISODE_PART);
            Refused(MoveTo(101, 2), INVALID_EPISODE_PART);
            Refused(ownEpisodes->CreateEpisode(1, 5, 1, Chain({Narration(1)})), INVALID_SCRIPTS_ORDER_ID);

            Refused(save({{DELETED, lines[1].Script}}), INVALID_SCRIPTS_ORDER_ID);
            Refused(save({{ADDED, Narration(500)}}), INVALID_SCRIPTS_ORDER_ID);
            Refused(save({{ADDED, Narration(1), 2}}), INVALID_SCRIPTS_ORDER_ID);
            Refused(save({{UPDATED, lines.back().Script, 0}}), INVALID_SCRIPTS_ORDER_ID);
            Refused(save({{UPDATED, Narration(1, lines[1].Script->ScriptId()), 2}, {UPDATED, Narration(2, 1), 3}}), INVALID_SCRIPTS_ID);
            Refused(save({lines[1]}), INVALID_UPDATE_SCRIPT_STATE);
            Refused(Request({HttpMethod::Patch, "/workshop/novel/episode/scripts", {{"episodeId", 101}}}), EMPTY_UPDATE_SCRIPTS);

            Refused(characters->Create(1, "A", "", female, {}, nullptr), EMPTY_CHARACTER_PARTS);
            Refused(characters->Update(101, "A", "", female, {parts[0], parts[0]}, nullptr), DUPLICATED_CHARACTER_PARTS);
            Refused(characters->Delete(101), IS_DEPENDENT_CHARACTER);
            Refused(illustrations->Update(101, 1, Picture(1)), INVALID_ILLUST_ID);
            Refused(illustrations->Delete(101, 1), INVALID_ILLUST_ID);
        });
}

TEST_F(Workshop, NobodyElseGetsAtAnAuthorsWork)
{
    Got(SetCover(1, false, 0, Picture(1)));
    auto const coverId = Got(CallGetNovelCoversAPI(1)).Covers.at(0).CoverId;
    auto const illustrationId = Got(illustrations->Upload(1, 101, Picture(1))).Id;
    server.SignIn(Sample::haru);
    ExpectNoChange(
        [&]
        {
            Refused(ownNovels->GetNovel(1), INVALID_NOVEL_AUTHORITY);
            Refused(SetOpen(1, false), INVALID_NOVEL_AUTHORITY);
            Refused(ownNovels->DeleteNovel(1), INVALID_NOVEL_AUTHORITY);
            Refused(novelSettings->GetNovelSetting(1), INVALID_NOVEL_AUTHORITY);
            Refused(novelSettings->UpdateNovelSetting(1, {{99}, {true, 1, 3}, {true, 3}}), INVALID_NOVEL_AUTHORITY);
            Refused(CallGetNovelCoversAPI(1), INVALID_NOVEL_AUTHORITY);
            Refused(CallUpdateNovelCoverAPI(1, coverId, Picture(2)), INVALID_NOVEL_AUTHORITY);
            Refused(CallDeleteNovelCoverAPI(1, coverId), INVALID_NOVEL_AUTHORITY);
            Refused(ownEpisodes->GetEpisodes(1, 0, 20), INVALID_NOVEL_AUTHORITY);
            Refused(NewEpisode(1, 5), INVALID_NOVEL_AUTHORITY);
            Refused(characters->Create(1, "A", "", female, parts, nullptr), INVALID_NOVEL_AUTHORITY);

            Refused(ownEpisodes->GetEpisode(104), INVALID_EPISODE_AUTHORITY);
            Refused(MoveTo(104, 9), INVALID_EPISODE_AUTHORITY);
            Refused(ownEpisodes->DeleteEpisode(104), INVALID_EPISODE_AUTHORITY);
            Refused(ownScripts->GetScripts(104), INVALID_EPISODE_AUTHORITY);
            Refused(ownScripts->UpdateScripts(104, 0, {{ADDED, Narration(500)}}), INVALID_EPISODE_AUTHORITY);
            Refused(illustrations->FindByEpisodeId(101), INVALID_EPISODE_AUTHORITY);
            Refused(illustrations->Upload(1, 101, Picture(2)), INVALID_EPISODE_AUTHORITY);
            Refused(illustrations->Update(101, illustrationId, Picture(2)), INVALID_EPISODE_AUTHORITY);
            Refused(illustrations->Delete(101, illustrationId), INVALID_EPISODE_AUTHORITY);

            Refused(characters->FindById(101), INVALID_CHARACTER_ID);
            Refused(characters->Update(101, "A", "", female, parts, nullptr), INVALID_CHARACTER_ID);
            Refused(characters->Delete(101), INVALID_CHARACTER_ID);
            Refused(CallGetCharacterEpisodeIdsAPI(101), INVALID_CHARACTER_ID);
            Refused(Request({HttpMethod::Post, "/workshop/character/portrait", {{"charId", 101}}}), INVALID_CHARACTER_ID);
        });
}

}

}
