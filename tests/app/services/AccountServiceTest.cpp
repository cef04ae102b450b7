/*
 * Drives the account service and its neighbours through TestServices, whose server records
 * requests and can be told to fail one. The first tests follow single accounts through sign-up,
 * login, change of address, verification and the settling of points, checking both the reply and
 * the account that the service keeps. The AccountChange tests look at the services together:
 * MakeWorks gives the sample user works of her own, TracesOfHaru names the services that show
 * something of hers, and that list must be empty for the next user, even if replies were still
 * under way at the change.
 */
#include "api/WebServiceHelper.h"
#include "api/account/AccountPackets.h"
#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/SharedTicketService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/WorkshopService.h"
#include "engine/http/HttpClient.h"
#include "tests/app/support/TestServices.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/ScriptedServer.h"

#include <gmock/gmock.h>

namespace Plumvine::Services
{

namespace
{

using namespace Testing;
using testing::Contains;
using testing::IsEmpty;
using Trellis::Testing::Await;
using Trellis::Testing::LogCapture;

TEST(AccountService, SignsUpInAndOutAndTellsOfEachChangeOfUser)
{
    TestServices app("");
    auto& account = *app.Account;
    std::vector<std::string> users;
    // Notes who is signed in at each signal, so the list compared at the end also shows signals
    // that came too often or not at all.
    account.AccountChanged.Connect(&account, [&] { users.push_back(account.Account() ? account.Account()->Nickname : "nobody"); });
    LogCapture const log(LogLevel::Debug);

    EXPECT_FALSE(Await(account.LoginToken()).IsOk());
    EXPECT_EQ(Await(account.LoginSocial(SocialType::Kakao, "dev:kakao:7")), ErrorCode::NOT_SIGNED_UP);
    EXPECT_EQ(Await(account.SignUpSocial(SocialType::Kakao, "dev:kakao:7", "social", true, false)), ErrorCode::OK);
    EXPECT_EQ(Await(account.SignUpEmail(Sample::haru, "secret-12", "second", false, false)), ErrorCode::DUPLICATED_EMAIL);
    // Signing up while the social account is still signed in replaces it directly, without a
    // "nobody" in between.
    EXPECT_EQ(Await(account.SignUpEmail("second@example.com", "secret-12", "second", false, false)), ErrorCode::OK);
    EXPECT_TRUE(account.HasRefreshToken());
    EXPECT_TRUE(Await(account.LoginToken()).IsOk());
    EXPECT_TRUE(Await(account.GetUser()).IsOk());
    EXPECT_TRUE(Await(account.ChangePassword("secret-34")));
    // The failure hits one request only. The first logout therefore reports false and keeps the
    // account, and the second goes through.
    app.Server.FailNext("DELETE /auth/token");
    EXPECT_FALSE(Await(account.Logout()));
    EXPECT_TRUE(account.Account());
    EXPECT_TRUE(Await(account.Logout()));
    EXPECT_FALSE(account.HasRefreshToken());

    // The password was changed above, so the old one must be refused and the new one accepted.
    EXPECT_NE(Await(account.LoginEmail("second@example.com", "secret-12")), ErrorCode::OK);
    EXPECT_EQ(Await(account.LoginEmail("second@example.com", "secret-34")), ErrorCode::OK);
    app.Server.FailNext("DELETE /user");
    EXPECT_EQ(Await(account.Withdraw()), WithdrawResult::UnknownError);
    EXPECT_EQ(Await(account.Withdraw()), WithdrawResult::Ok);

    // One entry for each change of user. The refused sign-up, the failed logout, login and
    // withdrawal, and the calls that leave the same user signed in add none.
    EXPECT_THAT(users, testing::ElementsAre("social", "second", "nobody", "second", "nobody"));
    // Once each, although a token login and an email login also failed above: a failed attempt
    // logs no such event.
    for (auto const* const event : {"SignUpGroup = Kakao", "SignUpGroup = Email", "LoginGroup = Token", "LoginGroup = Email"})
        EXPECT_THAT(log.Lines(), Contains(testing::HasSubstr(event)).Times(1));
    // Both passwords start with "secret-", so this one check covers them.
    EXPECT_THAT(log.Lines(), testing::Not(Contains(testing::HasSubstr("secret-"))));
}

TEST(AccountService, KeepsTheAccountAfterACancelledLogout)
{
    TestServices app;
    // Cancelling stops the logout halfway: the refresh token is gone already, but the account
    // stays.
    EXPECT_THROW(Await(app.Account->Logout(CancellationToken::Cancelled())), OperationCanceled);
    EXPECT_TRUE(app.Account->Account());
    EXPECT_FALSE(app.Account->HasRefreshToken());
}

TEST(AccountService, FollowsAnAddressFromItsChangeToItsVerification)
{
    TestServices app;
    auto& account = *app.Account;
    // Held across the change to show that the service puts a new model in place instead of editing
    // the one that others may still hold.
    auto const before = account.Account();
    // False means that the address is taken, which agrees with the refusal on the next line.
    EXPECT_FALSE(Await(account.CheckEmailDuplication(Sample::yunseul)).Value());
    EXPECT_EQ(Await(account.ChangeEmail(Sample::yunseul)).Error(), ErrorCode::DUPLICATED_EMAIL);
    EXPECT_EQ(Await(account.ChangeEmail("moved@example.com")).Value(), "moved@example.com");
    EXPECT_EQ(account.Account()->Email, "moved@example.com");
    EXPECT_EQ(before->Email, Sample::haru);

    EXPECT_TRUE(Await(account.SendUserMailVerify()).IsOk());
    // An address that is not verified yet is reported as an error, not as a value of false.
    EXPECT_FALSE(Await(account.CheckEmailVerified()).IsOk());
    EXPECT_FALSE(account.Account()->IsEmailVerified);
    // Opening the mailed link verifies the address on the server. The local account follows once
    // CheckEmailVerified is called again.
    Await(HttpClient::SendAsync({.Address = app.Server.Mails().back().Link}));
    EXPECT_TRUE(Await(account.CheckEmailVerified()).Value());
    EXPECT_TRUE(account.Account()->IsEmailVerified);
}

TEST(AccountService, GivesASocialAccountAnAddress)
{
    TestServices app("");
    auto& account = *app.Account;
    Await(account.SignUpSocial(SocialType::Naver, "dev:naver:7", "social", false, false));
    // Drops the requests of the sign-up, so that the next look shows what CheckEmailVerified
    // sends: nothing, as the account has no address to check.
    app.Server.TakeRequests();
    EXPECT_FALSE(Await(account.CheckEmailVerified()).IsOk());
    EXPECT_THAT(app.Server.TakeRequests(), IsEmpty());

    EXPECT_EQ(Await(account.RegisterEmail(Sample::haru, "secret-12")).Error(), RegisterEmailError::DuplicatedEmail);
    // A failed request is none of the known RegisterEmailError cases, so the error is
    // std::nullopt. The same address can be tried again afterwards.
    app.Server.FailNext("PATCH /user");
    EXPECT_EQ(Await(account.RegisterEmail("own@example.com", "secret-12")).Error(), std::nullopt);
    EXPECT_TRUE(Await(account.RegisterEmail("own@example.com", "secret-12")).IsOk());
    EXPECT_EQ(account.Account()->Email, "own@example.com");
}

TEST(AccountService, CopesWithRepliesThatLackTheAddressOrAPass)
{
    TestServices app;
    Trellis::Testing::ScriptedServer peer;
    // The sample user was signed in by TestServices before the address is switched, so the calls
    // below go to the peer with an account in place.
    Network::WebServiceHelper::SetServerConfiguration({.Uri = peer.Address()});
    // No address, a null address and an empty body must all leave the service with the address it
    // asked for. The counter makes a new address each round, so one left from the round before
    // cannot pass the check.
    for (auto number = 0; auto const* const body : {"{}", R"({"email": null})", ""})
    {
        SCOPED_TRACE(body);
        peer.OnAnyOther([body](auto const&) { return Trellis::Testing::ScriptedServer::Reply{200, body}; });
        auto const address = fmt::format("moved{}@example.com", ++number);
        EXPECT_TRUE(Await(app.Account->ChangeEmail(address)).IsOk());
        EXPECT_EQ(app.Account->Account()->Email, address);
        EXPECT_TRUE(Await(app.Account->ChangePassword("secret-34")));
    }

    // Only one of the passes is in the reply. The list still has an entry for the other one, which
    // counts as expired.
    peer.On("/user/pass", {200, R"({"adFreePass": {"expiredAt": 99999999999999}})"});
    auto const passes = Await(app.Passes->GetAllSubscriptionPass()).Value();
    EXPECT_TRUE(SubscriptionPassModelUtility::IsExpired(passes.front()));
    EXPECT_FALSE(SubscriptionPassModelUtility::IsExpired(passes.back()));
}

TEST(AccountService, ShowsAdultCoversOnlyWhileTheIdentityHolds)
{
    // Null dependencies are enough here, as the account is set by hand and nothing is requested.
    auto const account = Make<AccountService>(nullptr, nullptr);
    EXPECT_FALSE(account->IsVerifyIdentify());
    CoverSource const adult{ImageSourceType::Template, 5, "", true};
    // At zero hours the expiry is the very moment at which it is computed, and that must already
    // count as over. A time limit in the future does not help an identity that is not verified.
    for (auto const& [isVerified, hoursLeft, isShown] : {std::tuple(true, 1, true), {true, 0, false}, {true, -1, false}, {false, 1, false}})
    {
        account->SetAccount(
            {.IsVerifiedIdentity = isVerified, .VerifyIdentityExpiredAt = DateTimeOffset::UtcNow() + TimeSpan::FromHours(hoursLeft)});
        // The check replaces a cover in place, so each round works on a copy of the adult one.
        auto cover = adult;
        CoverSource plain{.TemplateId = 1};
        account->CheckVerifyIdentify(cover);
        account->CheckVerifyIdentify(plain);
        EXPECT_EQ(cover, isShown ? adult : CoverSource::NOT_VERIFY_COVER());
        EXPECT_EQ(plain.TemplateId, 1);
    }
}

TEST(AccountService, SettlesAnAuthorsPoints)
{
    TestServices app(Sample::yunseul);
    auto const before = Await(app.Account->GetAdjustment(0, 20)).Value();
    EXPECT_TRUE(before.Statements.HasNext);
    // The following page starts one past LastIndex, and it is the one that reports the end.
    EXPECT_FALSE(Await(app.Account->GetAdjustment(before.Statements.LastIndex + 1, 20)).Value().Statements.HasNext);

    // One point is refused, while 10'000 are settled: they leave the balance, and their statement
    // is put at the front of the list.
    EXPECT_EQ(Await(app.Account->Adjust(1)).Error(), ErrorCode::NEED_MORE_AUTHOR_POINT);
    auto const after = Await(app.Account->Adjust(10'000)).Value();
    EXPECT_EQ(after.Point, before.Point - 10'000);
    EXPECT_EQ(after.Statements.Items.size(), before.Statements.Items.size() + 1);
    EXPECT_EQ(after.Statements.Items.front()->Point, 10'000);
}

// Gives Haru something of her own in every service.
void MakeWorks(TestServices& app)
{
    // A failing ASSERT leaves just this helper and the calling test runs on.
    ASSERT_TRUE(Await(app.Workshop->CreateNovel("하루의 소설", Category::Sports, "", {}, 1, false, nullptr)).IsOk());
    auto const parts = app.Parts->GetDefaultParts(CharacterGenderType::Female);
    ASSERT_TRUE(Await(app.Characters->CreateCharacter(0, "하루", "", CharacterGenderType::Female, parts, nullptr)).IsOk());
}

// Which of the services show something of Haru's.
std::string TracesOfHaru(TestServices& app)
{
    // One row is enough to tell. Passing false allows an answer from the service's own copy, so
    // leftovers in a cache are found as well as data on the server.
    auto const hasLibrary = [&](LibraryType type)
    { return !Await(app.Content->GetLibraryContentNovels(type, 0, NovelGradeType::ALL, 1, false)).Value().Items.empty(); };
    auto const episodes
        = Await(app.Content->GetContentEpisodes(Sample::rainNovel, EpisodeSortingOrder::ByOldestEpisodeNumber, 0, 1, false));
    std::string traces;
    for (auto const& [name, isThere] : {
             std::pair("history ", hasLibrary(LibraryType::RECORDED)),
             {"library ", hasLibrary(LibraryType::FAVORITE)},
             {"novel ", Await(app.Content->GetContentNovel(Sample::rainNovel, false)).Value()->LastReadEpisode.Id > 0},
             {"episode ", episodes.Value().Items.front()->Record.IsValid()},
             {"favourite ", Await(app.Favorites->IsFavorite(Sample::rainNovel)).Value()},
             {"pass ", Await(app.Passes->GetSubscriptionPass(NovelPaymentMethod::Free)).Value().ExpiredAt > DateTimeOffset::UtcNow()},
             {"workshop ", !Await(app.Workshop->GetNovels(0, 1)).Value().Items.empty()},
             {"character ", !Await(app.Characters->FetchCharacters(0)).Value().empty()},
             {"coins ", Await(app.Coins->ReadOwnCoinCount(Ask::IfOutdated)).Value() > 0},
             {"tickets ", Await(app.SharedTickets->ReadOwnSharedTickets(Ask::IfOutdated)).Value().PossessionTicketCount > 0},
         })
    {
        traces += isThere ? name : "";
    }
    return traces;
}

TEST(AccountChange, LeavesNothingOfTheFirstUser)
{
    TestServices app;
    MakeWorks(app);
    // Fills the caches before the change of user; without that there would be little to leave
    // behind.
    Await(app.Content->FetchNovels(20));
    Await(app.Passes->GetAllSubscriptionPass());
    // All ten traces must be there first, or the empty string at the end would prove nothing.
    ASSERT_EQ(TracesOfHaru(app), "history library novel episode favourite pass workshop character coins tickets ");

    ASSERT_TRUE(Await(app.Account->Logout()));
    app.SignIn(Sample::newReader);
    EXPECT_EQ(TracesOfHaru(app), "");
}

TEST(AccountChange, KeepsLateAnswersOutOfTheCaches)
{
    TestServices app;
    MakeWorks(app);
    // The catalogs are awaited up front because the purchases below need them. The calls after
    // them are started without waiting, so that they are still open when the account changes.
    auto const pass = Await(app.Coins->GetSubscriptionPassCatalog()).Value().front();
    auto const tickets = Await(app.SharedTickets->GetSharedTicketProductCatalog()).Value();
    Trellis::Run(app.Content->GetLibraryContentNovels(LibraryType::RECORDED, 0, NovelGradeType::ALL, 5, false));
    Trellis::Run(app.Content->GetLibraryContentNovels(LibraryType::FAVORITE, 0, NovelGradeType::ALL, 5, true));
    Trellis::Run(app.Content->GetContentEpisodes(Sample::rainNovel, EpisodeSortingOrder::ByOldestEpisodeNumber, 0, 5, true));
    Trellis::Run(app.Favorites->FetchFavoriteNovels());
    Trellis::Run(app.Passes->GetAllSubscriptionPass());
    Trellis::Run(app.Workshop->FetchNovels(10));
    Trellis::Run(app.Characters->FetchCharacters(0));
    Trellis::Run(app.Account->GetUser());
    Trellis::Run(app.Account->GetUserMailVerify());
    Trellis::Run(app.Coins->GetOwnCoinCount());
    Trellis::Run(app.SharedTickets->GetOwnSharedTickets());
    Trellis::Run(app.Account->ChangeEmail("moved@example.com"));
    Trellis::Run(app.Coins->PurchaseSubscriptionPass(pass));
    Trellis::Run(app.SharedTickets->Purchase({tickets.Version, tickets.Products.front()}));
    Trellis::Run(app.Workshop->CreateNovel("늦은 소설", Category::Sports, "", {}, 1, false, nullptr));

    // The answers are Haru's, and arrive when the other user is known already.
    AccountModel const other{.UserId = "other", .Nickname = "other"};
    app.Account->SetAccount(other);
    Trellis::Testing::Settle();
    // Neither the late user data nor the late change of address may overwrite the account that was
    // set meanwhile.
    EXPECT_EQ(*app.Account->Account(), other);

    // Signs the new reader in on the server alone. The client's caches stay as the late answers
    // left them, so anything wrongly stored would show up now.
    app.Server.SignIn(Sample::newReader);
    EXPECT_EQ(TracesOfHaru(app), "");
}

}

}
