#include "api/WebServiceHelper.h"
#include "engine/http/HttpClient.h"
#include "tests/api/support/RepositoryTest.h"

namespace Plumvine::Testing
{

namespace
{

using enum ErrorCode;
using enum SocialType;

class Account : public RepositoryTest
{
protected:
    auto Login(std::string const& email, std::string const& password) { return accounts->Login(Email, email, password, ""); }
    auto SignUp(std::string const& email, std::string const& name) { return accounts->SignUp(Email, email, "secret-1", "", name, true); }
    auto SignUpWith(SocialType type, std::string const& token) { return accounts->SignUp(type, "", "", token, "Mina", false); }

    // A sign-in that is put aside, as that of another device.
    std::string RefreshToken() { return HttpClient::Cookies().Find(server->Address(), "REFRESH").value(); }
    bool StillHolds(std::string const& token)
    {
        HttpClient::Cookies().Set(server->Address(), "REFRESH", token);
        return Await(accounts->Login()).IsOk();
    }
};

TEST_F(Account, SignInGivesTheAccountAndLastsUntilSignOut)
{
    EXPECT_FALSE(accounts->HasRefreshToken());
    auto const author = Got(Login("YunSeul@example.com", Sample::Password()));
    EXPECT_EQ(author,
        (AccountModel{
            author.UserId, "윤슬", Sample::yunseul, true, AuthorType::Pro, "새벽출판", true, author.VerifyIdentityExpiredAt, "DAWN-0417"}));
    EXPECT_EQ(author.UserId.size(), 36u);
    EXPECT_GT(author.VerifyIdentityExpiredAt, DateTimeOffset::UtcNow());

    auto const first = RefreshToken();
    EXPECT_EQ(Got(accounts->Login()), author);
    EXPECT_EQ(Got(accounts->Login(std::nullopt, "", "", "")), author);
    auto const last = RefreshToken();

    EXPECT_EQ(Await(accounts->Logout()), OK);
    EXPECT_FALSE(accounts->HasRefreshToken());
    Handled(accounts->Login(), EXPIRED_REFRESH_TOKEN);
    EXPECT_FALSE(StillHolds(first));
    EXPECT_FALSE(StillHolds(last));
    EXPECT_EQ(Await(accounts->Logout()), OK);
}

TEST_F(Account, ASignInThatTheServerNoLongerKnowsCanBeEnded)
{
    for (auto const code : {unauthorized, EXPIRED_ACCESS_TOKEN, EXPIRED_REFRESH_TOKEN})
    {
        server.SignIn();
        server.FailNext("DELETE /auth/token", code);
        EXPECT_EQ(Await(accounts->Logout()), OK);
        EXPECT_FALSE(accounts->HasRefreshToken());
    }
    EXPECT_THAT(server.TakeGlobalErrors(), testing::IsEmpty());
}

TEST_F(Account, AnOldAccessTokenIsRenewedUnnoticedAndAnOldRefreshTokenEndsTheSignIn)
{
    server.SignIn();
    server.TakeRequests();
    AdvanceWallClock(TimeSpan::FromMinutes(11));
    EXPECT_EQ(Got(accounts->GetUser()).Email, Sample::haru);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("GET /user", "POST /auth/token", "GET /user"));

    server->Set("/settings/refreshTokenLife", 60'000);
    AdvanceWallClock(TimeSpan::FromMinutes(11));
    EXPECT_FALSE(Outcome(accounts->GetUser()).IsOk);
    EXPECT_THAT(server.TakeGlobalErrors(), ElementsAre(unauthorized));
    EXPECT_FALSE(accounts->HasRefreshToken());
}

TEST_F(Account, WrongCredentialsAndTakenNamesAreRefused)
{
    Got(SignUpWith(Google, "dev:google:mina"));
    ClearCookies();
    ExpectNoChange(
        [&]
        {
            Refused(Login("nobody@example.com", "secret-1"), LOGIN_FAILED);
            Refused(Login("", ""), LOGIN_FAILED);
            Refused(Login(Sample::haru, "secret-1"), INVALID_PASSWORD);
            Refused(accounts->Login(Kakao, "", "", "dev:kakao:mina"), NOT_SIGNED_UP);
            Refused(accounts->Login(Kakao, "", "", "dev:google:mina"), INVALID_SOCIAL_TOKEN);
            Refused(accounts->Login(Apple, "", "", "dev:apple:mina"), INVALID_SOCIAL_TOKEN);
            Refused(SignUp("HARU.reads@example.com", "Jun"), DUPLICATED_EMAIL);
            Refused(SignUp("jun@example.com", "윤슬"), DUPLICATED_NICKNAME);
            Refused(SignUp("jun@example.com", "  "), INVALID_NICKNAME);
            Refused(SignUp("jun", "Jun"), INVALID_PARAM);
            Refused(SignUpWith(Google, "dev:google:mina"), ALREADY_SIGNED_UP);
            Refused(SignUpWith(Naver, "dev:naver:"), INVALID_SOCIAL_TOKEN);
            Refused(CallPasswordInfoAPI("nobody@example.com"), NOT_SIGNED_UP);
            Refused(CallResetPasswordAPI(Sample::haru, "윤슬"), NOT_SIGNED_UP);
            Handled(CallDuplicatedEmailAPI(Sample::haru), DUPLICATED_EMAIL);
            Handled(CallDuplicatedNicknameAPI("mina"), DUPLICATED_NICKNAME);
            Got(CallDuplicatedNicknameAPI("Jun"));
            EXPECT_FALSE(Got(accounts->CheckEmailDuplication(Sample::haru)));
            EXPECT_TRUE(Got(accounts->CheckEmailDuplication("jun@example.com")));
        });
    EXPECT_FALSE(accounts->HasRefreshToken());
}

TEST_F(Account, ABanAndAnOldAppStopEveryCall)
{
    server.SignIn();
    SetFor(Sample::haru, "banReason", "spam");
    EXPECT_EQ(Await(CallGetSocialsAPI()).Error(), (ApiError{LOGIN_BANNED_USER, "spam"}));
    server.TakeGlobalErrors();
    Refused(Login(Sample::haru, Sample::Password()), LOGIN_BANNED_USER);

    server->Set("/settings/minimumAppVersion", "1.0");
    Got(CallDuplicatedNicknameAPI("Jun"));
    server->Set("/settings/minimumAppVersion", "1.0.10");
    Refused(CallDuplicatedNicknameAPI("Jun"), APP_NOT_MATCH_VERSION);
}

TEST_F(Account, ANewPasswordEndsTheOtherSignIns)
{
    server.SignIn();
    auto const elsewhere = RefreshToken();
    server.SignIn();
    Handled(CallValidatePassword("secret-2"), INVALID_PASSWORD);
    EXPECT_EQ(Got(accounts->Update("", "secret-2")), Sample::haru);
    Got(CallValidatePassword("secret-2"));
    EXPECT_TRUE(Got(accounts->GetUser()).IsEmailVerified);

    EXPECT_FALSE(StillHolds(elsewhere));
    Refused(Login(Sample::haru, Sample::Password()), INVALID_PASSWORD);
    Got(Login(Sample::haru, "secret-2"));
}

TEST_F(Account, AnAddressIsVerifiedByTheLinkThatWasSentToIt)
{
    server.SignIn();
    Handled(accounts->GetUserMailVerify(), ALREADY_VERIFIED_EMAIL);
    Refused(CallPostUserMailVerify(), ALREADY_VERIFIED_EMAIL);
    Refused(accounts->Update(Sample::yunseul, ""), DUPLICATED_EMAIL);

    EXPECT_EQ(Got(accounts->Update("first@example.com", "")), "first@example.com");
    Got(CallPostUserMailVerify());
    Refused(CallPostUserMailVerify(), TRY_IN_MAIL_COOLTIME);
    auto const info = Got(accounts->GetUserMailVerify());
    EXPECT_EQ(std::tuple(info.Email, info.MaxDailySendCount, info.MailValidSeconds), std::tuple("first@example.com", 5, 180));

    Got(accounts->Update("second@example.com", ""));
    EXPECT_EQ(Visit(server.Mails().at(0).Link).Status, 410);
    AdvanceWallClock(TimeSpan::FromMinutes(4));
    Got(CallPostUserMailVerify());
    EXPECT_FALSE(Got(accounts->GetUser()).IsEmailVerified);
    EXPECT_EQ(server.Mails().at(1).Recipient, "second@example.com");
    EXPECT_EQ(Visit(server.Mails().at(1).Link).Status, 200);
    EXPECT_TRUE(Got(accounts->GetUser()).IsEmailVerified);
}

TEST_F(Account, MailsAreCountedByTheDay)
{
    auto const now = DateTimeOffset::Now();
    AdvanceWallClock(now.Date() + TimeSpan::FromHours(24 + 9) - now);
    server->Set("/settings/verifyMail/maxDailyCount", 1);
    server->Set("/settings/passwordMail/maxDailyCount", 1);
    auto const nickname = server.SignIn(Sample::newReader).Nickname;
    for (int day = 0; day < 2; ++day)
    {
        EXPECT_EQ(Got(accounts->GetUserMailVerify()).CurrentDailySendCount, 0);
        Got(CallPostUserMailVerify());
        Got(CallResetPasswordAPI(Sample::newReader, nickname));
        AdvanceWallClock(TimeSpan::FromHours(1));
        EXPECT_EQ(Got(CallPasswordInfoAPI(Sample::newReader)).CurrentDailySendCount, 1);
        Refused(CallPostUserMailVerify(), TRY_VERIFY_EMAIL_MAX);
        Refused(CallResetPasswordAPI(Sample::newReader, nickname), TRY_RESET_PASSWORD_MAX);
        EXPECT_EQ(Visit(server.Mails().back().Link).Status, 410);
        AdvanceWallClock(TimeSpan::FromHours(23));
    }
}

TEST_F(Account, AForgottenPasswordIsReplacedOnceThroughItsMail)
{
    server.SignIn();
    auto const elsewhere = RefreshToken();
    ClearCookies();
    auto const nickname = Got(CallPasswordInfoAPI(Sample::haru)).Nickname;
    Got(CallResetPasswordAPI(Sample::haru, nickname));
    Refused(CallResetPasswordAPI(Sample::haru, nickname), TRY_IN_MAIL_COOLTIME);

    auto const link = server.Mails().at(0).Link;
    EXPECT_EQ(Visit(link).Status, 200);
    EXPECT_EQ(Visit(link, {{"password", "short"}}).Status, 400);
    EXPECT_EQ(Visit(link, {{"password", "new & 비밀 1"}}).Status, 200);
    EXPECT_EQ(Visit(link, {{"password", "too-late-1"}}).Status, 410);
    EXPECT_FALSE(StillHolds(elsewhere));
    Got(Login(Sample::haru, "new & 비밀 1"));
}

TEST_F(Account, ProvidersAreLinkedAndTheLastWayInIsKept)
{
    server.SignIn();
    Got(CallConnectSocialAPI(Naver, "dev:naver:haru"));
    EXPECT_THAT(Got(CallPasswordInfoAPI(Sample::haru)).ConnectedSocialTypes, ElementsAre(Naver));

    auto const mina = Got(SignUpWith(Google, "dev:google:mina"));
    Refused(accounts->GetUserMailVerify(), TRY_WITH_EMPTY_EMAIL);
    Refused(CallConnectSocialAPI(Google, "dev:google:other"), ALREADY_CONNECTED_SOCIAL);
    Refused(CallConnectSocialAPI(Naver, "dev:naver:haru"), EXIST_SOCIAL_ID);
    Refused(CallConnectSocialAPI(Kakao, "stolen"), INVALID_SOCIAL_TOKEN);
    Refused(CallDisconnectSocialAPI(Kakao), IS_NOT_CONNECTED_SOCIAL);
    Refused(CallDisconnectSocialAPI(Google), NEED_TO_ASSIGN_EMAIL);

    Got(CallConnectSocialAPI(Kakao, "dev:kakao:mina"));
    EXPECT_THAT(Got(CallGetSocialsAPI()).ConnectedSocialTypes, ElementsAre(Google, Kakao));
    Got(CallDisconnectSocialAPI(Google));
    EXPECT_EQ(Got(accounts->Login(Kakao, "", "", "dev:kakao:mina")).UserId, mina.UserId);

    Got(accounts->Update("mina@example.com", "secret-1"));
    Got(CallDisconnectSocialAPI(Kakao));
}

TEST_F(Account, TheFirstSavedNotificationSettingsKeepTheConsentOfTheSignUp)
{
    Got(SignUp("jun@example.com", "Jun"));
    EXPECT_EQ(Got(notifications->GetSettingsAsync()), std::nullopt);
    auto const first = Got(notifications->SaveSettingsAsync(NotificationSettingPacket::DEFAULT));
    EXPECT_TRUE(first.IsAllowEventReceive);

    AdvanceWallClock(TimeSpan::FromMinutes(1));
    auto const second = Got(notifications->SaveSettingsAsync({}));
    EXPECT_FALSE(second.IsAllowEventReceive || second.IsAllowUpdateReceive);
    EXPECT_GT(second.EventReceiveUpdatedAt, first.EventReceiveUpdatedAt);
    EXPECT_EQ(second.NightReceiveUpdatedAt, first.NightReceiveUpdatedAt);
    EXPECT_EQ(Got(CallRegisterNotificationTokenAPI("push")), second);
    EXPECT_EQ(Got(notifications->GetSettingsAsync()), second);

    server->Set("/sessions/0/deviceId", "another");
    EXPECT_EQ(Got(notifications->GetSettingsAsync()), std::nullopt);
    EXPECT_FALSE(Got(CallRegisterNotificationTokenAPI("push")).IsAllowEventReceive);

    server.FailNext("GET /user/setting");
    Refused(notifications->GetSettingsAsync(), INVALID_PARAM);
}

TEST_F(Account, TheIdentityPageVerifiesForAYear)
{
    auto const account = server.SignIn(Sample::newReader);
    EXPECT_FALSE(account.IsVerifiedIdentity);
    EXPECT_EQ(Visit(server->Address("/auth/identity/page/nobody")).Status, 404);
    EXPECT_EQ(Visit(server->Address("/auth/identity/page/" + account.UserId)).Status, 200);
    auto const user = Got(accounts->GetUser());
    EXPECT_TRUE(user.IsVerifiedIdentity);
    EXPECT_NEAR((user.VerifyIdentityExpiredAt - DateTimeOffset::UtcNow()).TotalDays(), 365, 0.1);
}

TEST_F(Account, WithdrawingTakesTheNovelsAlongAndLeavesCommentsWithoutAName)
{
    server.SignIn(Sample::yunseul);
    Got(CreateCommentAPI("good", Sample::moonNovel, 0));
    EXPECT_EQ(Await(accounts->Delete()), OK);
    EXPECT_FALSE(accounts->HasRefreshToken());
    Refused(Login(Sample::yunseul, Sample::Password()), LOGIN_FAILED);

    server.SignIn();
    Refused(novels->GetContentNovel(Sample::rainNovel), IS_DELETED_NOVEL);
    EXPECT_EQ(Got(novels->GetContentNovels(NovelGradeType::ALL, 0, 20, {})).Count, 11);
    EXPECT_EQ(Got(ticketHistory->GetTicketHistories(true, 0)).Items.front()->NovelTitle, "비가 그친 뒤");
    auto const comment = Got(GetCommentListAPI(1, 0, Sample::moonNovel, 0)).front();
    EXPECT_EQ(std::pair(comment.message, comment.nickname), std::pair(std::string("good"), std::string()));
}

TEST_F(Account, ProfessionalAuthorsSettleTheirPoints)
{
    server.SignIn();
    Refused(bills->Get(0, 20), IS_NOT_PRO_AUTHOR);
    Refused(bills->Adjust(10'000), IS_NOT_PRO_AUTHOR);

    server.SignIn(Sample::yunseul);
    Handled(bills->Adjust(9'999), NEED_MORE_AUTHOR_POINT);
    Refused(bills->Adjust(48'201), LACK_AUTHOR_POINT);
    auto const settled = Got(bills->Adjust(48'000));
    EXPECT_EQ(settled.Point, 200);
    EXPECT_THAT(Each(settled.Bills, &PointBillPacket::Point), ElementsAre(48'000, 15'000, 35'000, 20'000));
    EXPECT_FALSE(settled.Bills.front().IsCompleted);

    auto const page = Got(bills->Get(2, 20));
    EXPECT_EQ(std::tuple(page.StartIndex, page.LastIndex, page.Bills.front().IsCompleted), std::tuple(2, 3, true));
}

}

}
