#include "tests/api/support/RepositoryTest.h"

namespace Plumvine::Testing
{

namespace
{

using FromWritingToReading = RepositoryTest;

TEST_F(FromWritingToReading, ANewAuthorsNovelIsReadBoughtAndSettled)
{
    std::string const author = "author@example.com";
    Got(accounts->SignUp(SocialType::Email, author, Sample::Password(), "", "작가", false));
    EXPECT_THAT(Got(ownNovels->GetNovels(0, 20)).Items, IsEmpty());
    EXPECT_THAT(Got(novels->GetLibraryContentNovels(LibraryType::RECORDED, 0, 20, NovelGradeType::FREE)).Items, IsEmpty());
    EXPECT_EQ(Got(novels->GetRecommendNovels(NovelGradeType::FREE, 3)).Count(), 1);

    auto const novelId = Got(ownNovels->CreateNovel("첫 소설", Category::Sports, "줄거리", {"야구"}, 12, false, nullptr))->Id;
    auto const heroId = Got(characters->Create(novelId, "주인공", "", CharacterGenderType::Male, {{1001, -1}}, Picture(2))).Id;
    auto const lines = Chain({BackgroundScriptModel(), CharacterScriptModel{.OrderId = 1, .CharacterId = heroId, .Text = "안녕"},
        NarrationScriptModel{.OrderId = 2, .Text = "끝"}});
    auto const first = Got(ownEpisodes->CreateEpisode(novelId, 1, 1, lines));
    auto const firstId = first.Episode->Id;
    auto const secondId = Got(ownEpisodes->CreateEpisode(novelId, 2, 1, lines)).Episode->Id;
    Got(ownNovels->UpdateNovel(novelId, "첫 소설", Category::Sports, true, false));
    Got(ownEpisodes->UpdateEpisode(secondId, {}, "", true, {}));
    Got(novelSettings->UpdateNovelSetting(novelId, {{1}, {true, 2, 3}, {true, 5}}));
    server->Set(fmt::format("/novels/{}/paymentMethod", novelId), "ExclusivePaid");

    server.SignIn(Sample::newReader);
    EXPECT_EQ(Got(novels->GetRecentlyPublishedNovels(NovelGradeType::FREE, 0, 1)).Items.front()->Id, novelId);
    EXPECT_EQ(Got(novels->GetContentNovel(novelId))->FirstEpisodeId, firstId);
    Got(licenses->Use(firstId));
    auto const played = Got(scripts->GetContentEpisodeScripts(firstId)).Scripts;
    EXPECT_EQ(played.Items(), Each(first.Scripts, [](auto const& line) { return *line.Script; }));
    EXPECT_EQ(played[1].AsDialogue()->Text, "안녕");
    EXPECT_EQ(Got(characters->FindByNovelId(novelId)).front().Id, heroId);
    Got(episodes->SetEpisodeTimelinePosition(firstId, played[2].ScriptId(), 2));
    Got(episodes->RateEpisode(firstId, 9));
    Got(CreateCommentAPI("재밌어요", std::nullopt, firstId));
    Got(favorites->Create(novelId));

    EXPECT_EQ(Got(coinProducts->Purchase(4)), 100);
    auto const catalog = Got(ticketCatalog->GetTicketItemCatalog(novelId, TicketProductType::None));
    auto const buyOne = [&](TicketProductType type, TicketItemModel const& pack, int price)
    {
        Got(ticketPurchase->Purchase(
            PurchaseTicketModel::Builder(novelId, type, catalog.Version).AddPackage({pack.Id, 1, price}, 1).Build()));
    };
    buyOne(TicketProductType::Rental, catalog.RentalTickets.front(), 2);
    Got(licenses->Use(TicketCategory::Rental, secondId));
    Got(scripts->GetContentEpisodeScripts(secondId));
    EXPECT_EQ(Got(rentals->GetRentedEpisodeCount(novelId)), 1);
    buyOne(TicketProductType::Possession, catalog.PossessionTickets.front(), 5);
    Got(licenses->Use(TicketCategory::Possession, List<int64_t>{secondId}));
    EXPECT_EQ(Got(rentals->GetRentedEpisodeCount(novelId)), 0);
    EXPECT_EQ(Got(passes->PurchaseSubscriptionPass(101, 90, 1)).Coin.CoinCount, 100 - 2 - 5 - 90);

    SetFor(author, "authorType", "Pro");
    SetFor(author, "points", 12'000);
    server.SignIn(author);
    EXPECT_EQ(Got(ownNovels->GetNovel(novelId))->Statistic, (NovelStatisticModel{2, 1, 4.5f, 1, 2}));
    EXPECT_EQ(Got(bills->Adjust(10'000)).Point, 2000);
    EXPECT_EQ(Await(accounts->Logout()), ErrorCode::OK);
    Handled(accounts->Login(), ErrorCode::EXPIRED_REFRESH_TOKEN);
}

}

}
