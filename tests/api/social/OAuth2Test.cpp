/*
 * Runs social sign-in from start to end with the browser and the provider played by the test.
 * Login opens a page through Platform, the fixture keeps that page's query in asked, and Redirect
 * plays the browser's return to the app. The code is then exchanged for a token at peer.
 * UseOwnProvider has to come before StartGoogle, which waits for asked to fill.
 */
#include "api/social/OAuth2.h"

#include "engine/http/HttpClient.h"
#include "engine/http/Url.h"
#include "engine/platform/Platform.h"
#include "tests/api/support/RepositoryTest.h"
#include "tests/engine/support/ScriptedServer.h"

namespace Plumvine::Testing
{

namespace
{

using OAuth2::Android::Login;

class SocialSignIn : public RepositoryTest
{
protected:
    // From now on the test plays the provider's page, and the peer its token call.
    void UseOwnProvider()
    {
        // The page already has a query, and the id and secret hold a space and an ampersand, so
        // wrong joining or escaping shows.
        OAuth2::SetServerConfiguration({.Google = {"https://provider.example/page?lang=ko", peer.Address("/token"), "my id", "my&secret"}});
        Platform::Get().WebAddressOpened.Connect(
            accounts.Get(), [this](std::string_view page) { asked = Url::ParseQuery(Url::Parse(page)->Query); });
    }

    Task<std::string> StartGoogle()
    {
        // Parameters left from an earlier start would end the wait below before the new page is
        // open.
        asked.clear();
        auto login = Login(SocialType::Google);
        StepUntil([&] { return !asked.empty(); });
        return login;
    }

    HttpResponse Redirect(std::string const& query) { return Visit(asked["redirect_uri"] + "?" + query); }

    ScriptedServer peer;
    std::map<std::string, std::string> asked;
};

TEST_F(SocialSignIn, EachProviderOfTheDevelopmentServerGivesATokenThatSignsUp)
{
    for (auto const& [type, name] : {std::pair(SocialType::Google, "google"), {SocialType::Kakao, "kakao"}, {SocialType::Naver, "naver"}})
    {
        auto const token = Await(Login(type));
        EXPECT_EQ(token, fmt::format("dev:{}:reader", name));
        // The token has no account yet. Refused also takes the global error, which TearDown would
        // otherwise report.
        Refused(accounts->Login(type, "", "", token), ErrorCode::NOT_SIGNED_UP);
        Got(accounts->SignUp(type, "", "", token, name, false));
        EXPECT_EQ(Got(accounts->Login(type, "", "", Await(Login(type)))).Nickname, name);
    }
    EXPECT_EQ(Await(Login(SocialType::Apple)), "");
    EXPECT_EQ(Await(Login(SocialType::Email)), "");
}

TEST_F(SocialSignIn, TheCodeIsExchangedWithTheRedirectThatBroughtIt)
{
    UseOwnProvider();
    peer.On("/token", {.Body = R"({"access_token": "token"})"});
    auto login = StartGoogle();
    EXPECT_EQ(std::tuple(asked["lang"], asked["client_id"], asked["response_type"]), std::tuple("ko", "my id", "code"));
    EXPECT_FALSE(asked.contains("client_secret"));

    // A stray request to the listener must not end the wait, as the redirect after it still has to
    // work.
    EXPECT_EQ(Visit("http://" + Url::Parse(asked["redirect_uri"])->Authority() + "/favicon.ico").Status, 404);
    EXPECT_EQ(Redirect("code=4%2Fab&state=" + asked["state"]).Status, 200);
    EXPECT_EQ(Await(std::move(login)), "token");
    // The code arrives as 4%2Fab and is compared in decoded form. The whole map is compared, so an
    // extra field fails too.
    EXPECT_EQ(Url::ParseQuery(peer.Requests().at(0).Body),
        (std::map<std::string, std::string>{{"code", "4/ab"}, {"client_id", "my id"}, {"client_secret", "my&secret"},
            {"grant_type", "authorization_code"}, {"redirect_uri", asked["redirect_uri"]}}));
}

TEST_F(SocialSignIn, AnythingButTheRightAnswerCountsAsCancelled)
{
    UseOwnProvider();
    auto forged = StartGoogle();
    Redirect("code=stolen&state=guessed");
    EXPECT_EQ(Await(std::move(forged)), "");

    auto denied = StartGoogle();
    Redirect("error=access_denied&state=" + asked["state"]);
    EXPECT_EQ(Await(std::move(denied)), "");

    auto overtaken = StartGoogle();
    auto unanswered = StartGoogle();
    // The sign-in still waits after 119 seconds and is over after 121, so its time limit lies
    // between.
    StepSeconds(119);
    EXPECT_TRUE(overtaken.IsDone());
    EXPECT_FALSE(unanswered.IsDone());
    StepSeconds(2);
    EXPECT_EQ(unanswered.Take(), "");
    EXPECT_EQ(Redirect("code=late&state=" + asked["state"]).Outcome, HttpOutcome::Error);
    EXPECT_THAT(peer.Requests(), IsEmpty());

    // One reply for each pass: a refusal, a body that is not JSON, and a token that is a number
    // instead of text.
    peer.On("/token", {{.Status = 401}, {.Body = "<html>"}, {.Body = R"({"access_token": 1})"}});
    for (int i = 0; i < 3; ++i)
    {
        auto refused = StartGoogle();
        Redirect("code=c&state=" + asked["state"]);
        EXPECT_EQ(Await(std::move(refused)), "");
    }
}

}

}
