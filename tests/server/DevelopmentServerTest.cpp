/*
 * Talks to a development server over HTTP and checks what it refuses, what it changes and what
 * survives a restart. Send makes raw requests, including broken ones that the repositories would
 * not produce, and returns the status with the code from the body. The repositories then read the
 * effects back. Requests that must have no effect run inside ExpectNoChange. The tests on
 * SavingServer also give the server a state file, which they read, damage or hand to a second
 * server.
 */
#include "api/NetworkUtility.h"
#include "engine/base/Ascii.h"
#include "engine/http/HttpClient.h"
#include "engine/storage/Files.h"
#include "tests/api/support/RepositoryTest.h"

namespace Plumvine::Testing
{

namespace
{

using Server::DevelopmentServer;
using Codes = std::pair<int, int>; // The status, and the code in the body.

// The methods that need a sign-in, by path.
std::map<std::string, std::string> const guarded{
    {"/user", "GET PATCH DELETE"},
    {"/user/validation/password/", "GET"},
    {"/user/mail/verify/info", "GET"},
    {"/user/mail/verify", "POST"},
    {"/user/socials", "GET"},
    {"/user/social", "POST DELETE"},
    {"/user/setting", "GET PATCH"},
    {"/user/author/bill", "POST"},
    {"/user/coin", "GET"},
    {"/payment/shop/purchase", "POST"},
    {"/setting", "GET"},
    {"/operation/event/banners/main", "GET"},
    {"/content/pass", "POST"},
    {"/content/novels/updated", "GET"},
    {"/content/novel/record", "GET"},
    {"/content/novel/tickets", "POST"},
    {"/content/novel/favorite", "GET POST PATCH DELETE"},
    {"/content/novel/episode/scripts", "GET"},
    {"/content/novel/episode/license", "POST"},
    {"/content/novel/comment", "POST"},
    {"/content/comment", "DELETE"},
    {"/workshop/novel", "GET POST PATCH DELETE"},
    {"/workshop/novel/episode", "GET POST PATCH DELETE"},
    {"/workshop/novel/episode/scripts", "GET PATCH"},
    {"/workshop/novel/episode/illust", "POST PATCH DELETE"},
    {"/workshop/novel/characters", "GET"},
    {"/workshop/character", "GET POST PATCH DELETE"},
};

class ServerFrame : public RepositoryTest
{
protected:
    using RepositoryTest::RepositoryTest;

    Codes Send(std::string_view method, std::string const& path, std::string_view body, HttpHeaders headers = {},
        std::string const& type = "application/json")
    {
        // The method has to be the name of an HttpMethod, because the parsed value is used without
        // a check.
        HttpRequest request{*ParseEnumIgnoringCase<HttpMethod>(method), server->Address(path), std::move(headers)};
        request.SetBody(type, ToBytes(body));
        auto const response = HttpClient::SendBlocking(std::move(request));
        // A body without a statusCode counts as 0, so success reads as {200, 0}.
        return {response.Status, ParseJson(AsText(response.Body)).value("statusCode", 0)};
    }

    void ExpectOfAllGuarded(std::string_view body, Codes expected)
    {
        for (auto const& [path, methods] : guarded)
        {
            // One entry stands for several requests: "GET PATCH DELETE" sends three to the same
            // path with the same body.
            for (auto const method : SplitWords(methods))
                EXPECT_EQ(Send(method, path, body), expected) << method << " " << path;
        }
    }
};

class SavingServer : public ServerFrame
{
protected:
    SavingServer()
        : ServerFrame({.StateFile = File()})
    {
    }

    // Static because the constructor calls it for the argument of its base class, before the
    // object's own part exists.
    static Path File() { return Paths::Data() / "server" / "state.json"; }
};

TEST_F(ServerFrame, WithoutASignInNothingIsAnsweredOrChanged)
{
    server.SignIn(Sample::yunseul);
    // Read before the cookies are cleared, because the last step offers this token in the wrong
    // cookie.
    auto const refreshToken = *HttpClient::Cookies().Find(server->Address(), "REFRESH");
    HttpClient::Cookies().Clear(server->Address());
    ExpectNoChange(
        [&]
        {
            // The body carries the IDs that the calls ask for, so that the lack of a sign-in is
            // the reason for the refusal and not a missing field.
            ExpectOfAllGuarded(R"({"novelId": 1, "episodeId": 101, "charId": 101, "itemId": 1})", {401, 10020});
            EXPECT_EQ(Send("POST", "/auth/token", ""), Codes(401, 10021));

            // A refresh token is a real token of this server, yet it must not pass as an access
            // token.
            HttpClient::Cookies().Set(server->Address(), "ACCESS_TOKEN", refreshToken);
            EXPECT_EQ(Send("DELETE", "/user", ""), Codes(401, 10020));
        });
}

TEST_F(ServerFrame, AMalformedBodyIsRefusedAndChangesNothing)
{
    server.SignIn(Sample::yunseul);
    // The boundary is "b", so each part has to start with "--b" and the whole has to end with
    // "--b--".
    auto const form
        = [&](std::string const& body) { return Send("PATCH", "/workshop/novel", body, {}, "multipart/form-data; boundary=b"); };
    auto const field = [](std::string const& name, std::string const& value)
    { return "--b\r\nContent-Disposition: form-data; name=\"" + name + "\"\r\n\r\n" + value + "\r\n"; };
    ExpectNoChange(
        [&]
        {
            // The closing brace is missing. Being signed in, the caller gets past the 401 and the
            // body itself is judged.
            ExpectOfAllGuarded(R"({"novelId": 1, "episodeId": 101)", {400, 10001});
            // In turn: an array instead of an object, nesting 100,000 deep, an object as a title,
            // a number beyond any integer type, and a word as a flag. The last one also has a good
            // title, which must not be stored when the flag beside it is refused.
            for (auto const& body : {std::string("[1]"), std::string(100'000, '['), std::string(R"({"novelId": 1, "title": {}})"),
                     std::string(R"({"novelId": 1e40})"), std::string(R"({"novelId": 1, "title": "New", "isOpen": "perhaps"})")})
                EXPECT_EQ(Send("PATCH", "/workshop/novel", body), Codes(400, 10001)) << body.substr(0, 60);
            // In turn: no closing boundary, a byte that UTF-8 never contains, a part without
            // headers, and a boundary other than the declared one.
            for (auto const& body : {field("novelId", "1"), field("novelId", "1") + field("title", "\xFF") + "--b--",
                     std::string("--b\r\n--b--"), std::string("--c--")})
                EXPECT_EQ(form(body), Codes(400, 10001)) << body;
        });
    // The same helpers build a form that is accepted, so the refusals above come from the defects
    // and not from the way the forms are put together. A capitalised "True" is read as a flag too.
    EXPECT_EQ(form(field("novelId", "1") + field("isCompleted", "True") + "--b--\r\n"), Codes(200, 0));
    EXPECT_TRUE(Got(ownNovels->GetNovel(1))->IsCompleted);
}

TEST_F(ServerFrame, RequestsThatWouldStallOrEndItAreRefused)
{
    std::string members;
    std::string fields;
    for (auto number = 0; number < 1000; ++number)
    {
        // Each member is small and the nesting is shallow, so it is the sheer number of them that
        // has to be refused.
        members += fmt::format(R"("{}": {{"a": 0}}, )", number);
        fields += fmt::format("{}=0&", number);
    }
    auto const path = "/user/validation/nickname";
    EXPECT_EQ(Send("GET", path, R"({"nickname": "free", "deep": [{)" + members + R"("a": 0}]})"), Codes(400, 10001));
    EXPECT_EQ(Send("GET", path, fields + "nickname=free", {}, "application/x-www-form-urlencoded"), Codes(400, 10001));

    server.SignIn(Sample::yunseul);
    // The length is in the separators: 70,000 bars would split into more than 70,000 tags.
    EXPECT_EQ(Send("PATCH", "/workshop/novel", ToText({{"novelId", 1}, {"tags", std::string(70'000, '|')}})), Codes(400, 10001));

    HttpRequest redirect{.Address = server->Address("/auth/dev/google/authorize")};
    redirect.SetForm({{"redirect_uri", server->Address("/help")}, {"state", std::string(70'000, 'a')}});
    EXPECT_EQ(HttpClient::SendBlocking(std::move(redirect)).Status, 400);
    // The same path answers a small request, which shows that the server is still running after
    // all of the above.
    EXPECT_EQ(Send("GET", path, R"({"nickname": "free"})"), Codes(200, 0));
}

TEST_F(ServerFrame, TheAdminCallChangesOnlyWhatThereIsAndNotForOtherSites)
{
    auto const set = [&](std::string const& path, Json const& value, HttpHeaders headers = {})
    { return Send("POST", "/dev/set", ToText({{"path", path}, {"value", value}}), std::move(headers)); };
    std::string const coinsPath = "/users/" + Sample::haru + "/wallet/coins";
    server.SignIn();
    ExpectNoChange(
        [&]
        {
            // The paths fail in different ways: empty, without the leading slash, unknown at the
            // first or second step, or with an ID that does not exist. None of them may create an
            // entry.
            for (auto const* const path : {"", "settings", "/nothing", "/settings/misspelt", "/novels/99/title", "/banners/x/linkUri"})
                EXPECT_EQ(set(path, 1), Codes(400, 10001)) << path;
            // 400000000000 does not fit into 32 bits, so it must be refused and not cut down to
            // some other ID.
            for (auto const* const path : {"/banners/9", "/banners/400000000000", "/novels/1/cover/400000000000"})
                EXPECT_EQ(set(path, Json::object()), Codes(400, 10001)) << path;
            EXPECT_EQ(set(coinsPath, "many"), Codes(400, 10001));
            // Browsers add the Origin header to a POST from another site. The value 1 would be
            // accepted otherwise, so the header alone causes the 403.
            EXPECT_EQ(set(coinsPath, 1, {{"Origin", "https://elsewhere.example"}}), Codes(403, 403));
        });
    EXPECT_EQ(set(coinsPath, 7), Codes(200, 0));
    EXPECT_EQ(Got(coins->Fetch()).CoinCount, 7);
}

TEST_F(ServerFrame, OpenPagesGiveNothingElseAway)
{
    // "%2F" is an encoded slash, so "..%2F" would climb out of the picture folder if it were
    // decoded and joined to a path. The name of 300 letters is longer than the 255 that common
    // file systems allow, and has to end as a plain 404 too.
    for (auto const& [target, status] : std::map<std::string, int>{
             {"/terms", 200},
             {"/pictures/banner-1.png", 200},
             {"/pictures/banner-9.png", 404},
             {"/pictures/" + std::string(300, 'a') + ".png", 404},
             {"/pictures/..%2Faccounts.json", 404},
             {"/pictures/portrait-..%2FBanners%2FEventBanner_Open.png", 404},
             {"/auth/mail/verify/guess", 410},
             {"/auth/dev/google/authorize?redirect_uri=https://elsewhere.example/", 400},
         })
        EXPECT_EQ(Visit(server->Address(target)).Status, status) << target;
    EXPECT_EQ(Visit(server->Address("/auth/dev/google/token"), {{"code", "guess"}}).Status, 400);
}

TEST_F(ServerFrame, PagesSpeakTheLanguageThatTheBrowserAsksForFirst)
{
    // A language without a q value weighs 1, so "ko-KR" beats "en;q=0.5". The region is ignored,
    // and an empty header gives Korean.
    for (auto const& [languages, title] :
        std::map<std::string, std::string>{{"", "이용 약관"}, {"ko-KR,en;q=0.5", "이용 약관"}, {"en-GB,ko;q=0.5", "Terms of use"}})
    {
        auto const page = HttpClient::SendBlocking({.Address = server->Address("/terms"), .Headers = {{"Accept-Language", languages}}});
        EXPECT_THAT(std::string(AsText(page.Body)), testing::HasSubstr("<h1>" + title)) << languages;
    }
}

TEST_F(SavingServer, ChangesPicturesAndSignInsOutliveTheProcess)
{
    server.SignIn(Sample::yunseul);
    auto const novel = Got(ownNovels->CreateNovel("남는다", Category::Sports, "", {}, 0, false, Picture(7)));
    Got(scripts->GetContentEpisodeScripts(901));
    server->Stop();
    // Shows that nothing answers on the port any more, so the answers below come from the second
    // server.
    Refused(coins->Fetch(), ErrorCode::REQUEST_ERROR);

    // The same port keeps the client's cookies and the address of the cover valid.
    DevelopmentServer const next({.Port = server->Port(), .StateFile = File()});
    EXPECT_TRUE(next.Snapshot() == server->Snapshot());
    EXPECT_EQ(Got(ownNovels->GetNovel(novel->Id))->Title, "남는다");
    EXPECT_EQ(WidthOfPictureAt(novel->Cover.Url), 7);
    // The second server still holds the port, so the first one has to report that it cannot start.
    EXPECT_THROW(server->Start(), std::runtime_error);
}

TEST_F(SavingServer, NoSecretIsStoredInTheClear)
{
    auto const nickname = server.SignIn().Nickname;
    Got(CallResetPasswordAPI(Sample::haru, nickname));
    Got(CallRegisterNotificationTokenAPI("push-token"));
    auto const cookie = [&](char const* name) { return *HttpClient::Cookies().Find(server->Address(), name); };
    // Only the part after the last slash of the link is secret, and only that part is searched for
    // below.
    auto const link = server.Mails().at(0).Link;

    auto const saved = Files::ReadText(File());
    // The account's ID must be found, or else the searches below would also pass on an empty file.
    EXPECT_NE(saved.find(Sample::haru), std::string::npos);
    // The hash is on the list as well as the password.
    for (auto const& secret : {Sample::Password(), NetworkUtility::HashPassword(Sample::Password()), cookie("REFRESH"),
             cookie("ACCESS_TOKEN"), link.substr(link.rfind('/') + 1), std::string("push-token")})
        EXPECT_EQ(saved.find(secret), std::string::npos) << secret;
}

TEST_F(SavingServer, AChangeThatCannotBeSavedFailsAndAnUnreadableFileIsLeftAlone)
{
    server.SignIn();
    // An ordinary file takes the place of the folder, so the state file below it can no longer be
    // written.
    Files::Remove(File().parent_path());
    Files::WriteText(File().parent_path(), "{\"users\": {");
    Refused(coinProducts->Purchase(1), ErrorCode{500});
    server->Stop();
    server->Start();
    // The full balance shows that the refused purchase took no coins.
    EXPECT_EQ(Got(coins->Fetch()).CoinCount, 1240);

    // The damaged file itself now serves as the state file. The server must refuse to start from
    // it and must not write a fresh state over it.
    EXPECT_THROW(DevelopmentServer({.StateFile = File().parent_path()}), std::runtime_error);
    EXPECT_EQ(Files::ReadText(File().parent_path()), "{\"users\": {");
}

}

}
