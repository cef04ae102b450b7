/*
 * Runs the HTTP client against a scripted local server and judges it by two things: the response
 * that the caller gets and the requests that the server recorded. Scripted replies to one path are
 * used up in order, which lets a test change the answer between sends. Responses arrive with
 * frames, so waiting means stepping frames. Shutdown in the middle of a test stands for the end of
 * a run: what is expected afterwards has to come from disk. Freshness and expiry are tested by
 * moving the wall clock, not by sleeping.
 */
#include "engine/http/HttpClient.h"

#include "engine/base/Ascii.h"
#include "engine/base/Shutdown.h"
#include "engine/format/DateTime.h"
#include "engine/host/Application.h"
#include "engine/storage/DownloadCache.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Worker.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/ScriptedServer.h"

#include <gmock/gmock.h>

namespace Trellis::Testing
{

using testing::ElementsAre;
using Ending = ScriptedServer::Ending;

namespace
{

struct HttpClientTest : testing::Test
{
    // Fills in the server's address, overwriting any that the request had, and steps through to
    // the response, so that tests read as plain calls.
    HttpResponse Send(std::string_view target, HttpRequest request = {})
    {
        request.Address = Server.Address(target);
        return Await(HttpClient::SendAsync(std::move(request)));
    }

    // Reads what the server received, not what the jar holds, so path, expiry and Secure rules are
    // all included. The request is a real one: its reply may change the jar for the next call.
    std::string CookiesSentTo(std::string_view target)
    {
        Send(target);
        return Server.Requests().back().Headers.Find("Cookie").value_or("");
    }

    ScriptedServer Server;
};

}

TEST_F(HttpClientTest, SendsABodyWithEveryMethodAndNoneOfItsOwn)
{
    // The path is given in its encoded form, as it arrives. The client is handed "/a b?c=하" below
    // and has to turn the space into %20 and the syllable into its three UTF-8 bytes.
    Server.On("/a%20b?c=%ED%95%98", {.Status = 201, .Body = "made", .Headers = {{"X-Note", "kept"}}});
    for (auto const method : EnumValues<HttpMethod>())
    {
        HttpRequest request{.Method = method, .Headers = {{"Host", "elsewhere"}}};
        Send("/", request);
        // Without a body no content type may be made up, whatever the method.
        EXPECT_EQ(Server.Requests().back().Headers.Find("Content-Type"), std::nullopt);

        // A repeated key is kept in order, and the separators & and = are escaped inside values,
        // or the server would split the form in the wrong places.
        request.SetForm({{"a b", "1&2"}, {"a b", "="}});
        auto const response = Send("/a b?c=하", request);
        auto const received = Server.Requests().back();
        EXPECT_EQ(received.Method, ToUpper(EnumName(method)));
        EXPECT_EQ(received.Body, "a%20b=1%262&a%20b=%3D");
        EXPECT_EQ(received.Headers.Find("Host"), "elsewhere");
        EXPECT_EQ(std::tuple(response.Status, response.Reason, AsText(response.Body)), std::tuple(201, "Reason 201", "made"));
        EXPECT_EQ(response.Headers.Find("x-note"), "kept");
    }
}

TEST_F(HttpClientTest, RefusesOtherSchemesInALaterFrameAndHeadersThatBreakTheLine)
{
    for (auto const& address :
        {"file://" + Paths::Executable().string(), std::string("ftp://127.0.0.1/"), std::string("/a"), std::string()})
    {
        auto task = HttpClient::SendAsync({.Address = address});
        // Even an address that is refused outright must not finish within the call, so callers can
        // rely on the result coming in a later frame.
        EXPECT_FALSE(task.IsDone());
        auto const response = Await(std::move(task));
        EXPECT_EQ(response.Outcome, HttpOutcome::Error) << address;
        EXPECT_THROW(response.EnsureSuccess(), HttpError);
    }
    // A line break inside a value would start a header of its own, here a Cookie, so the request
    // is rejected with an exception rather than a failed response.
    EXPECT_THROW(Send("/", {.Headers = {{"X-Note", "a\r\nCookie: b"}}}), std::invalid_argument);
}

TEST_F(HttpClientTest, ResendsOnlyAGetAndOnlySoOften)
{
    // Promises eight bytes and sends four, so the client can tell that the body was cut off.
    ScriptedServer::Reply const cut{.Body = "half", .Headers = {{"Content-Length", "8"}}};
    Server.On("/third-time", {{.End = Ending::Drop}, cut, {.Body = "whole"}});
    Server.On("/never", cut);
    Server.On("/broken", {.Status = 500});

    EXPECT_EQ(AsText(Send("/third-time").Body), "whole");
    // One resend means two attempts in all, as the two GET /never lines below show.
    EXPECT_EQ(Send("/never", {.Resends = 1}).Outcome, HttpOutcome::Error);
    // A POST goes out once despite its three resends, since the server may already have acted on
    // it.
    EXPECT_EQ(Send("/never", {.Method = HttpMethod::Post, .Resends = 3}).Outcome, HttpOutcome::Error);
    // A status of 500 is a complete answer, not a broken transfer, so it is handed over without a
    // resend.
    EXPECT_EQ(Send("/broken", {.Resends = 3}).Status, 500);
    EXPECT_THAT(Server.RequestLines(),
        ElementsAre("GET /third-time", "GET /third-time", "GET /third-time", "GET /never", "GET /never", "POST /never", "GET /broken"));
}

TEST_F(HttpClientTest, CancellingEndsTheRequestAtOnceAndShutdownEndsTheRest)
{
    Server.On("/", {.End = Ending::Hang});
    CancellationTokenSource const source;
    auto const cancelled = HttpClient::SendAsync({.Address = Server.Address("/")}, source.Token());
    // Waits until the server holds the request, so that the cancellation hits a transfer under way
    // and not one still queued.
    StepUntil([&] { return !Server.Requests().empty(); });
    source.Cancel();
    // Checked without stepping a frame: cancelling takes effect inside the call.
    EXPECT_EQ(cancelled.Status(), TaskStatus::Cancelled);
    EXPECT_FALSE(Frame::HasPendingWork());

    Trellis::Run(HttpClient::SendAsync({.Address = Server.Address("/")}));
    StepFrames();
    Shutdown();
    EXPECT_FALSE(Frame::HasPendingWork());
}

TEST_F(HttpClientTest, AnAnswerOfTheNetworkOrOfAWorkerEndsTheWaitForTheNextFrameOnce)
{
    using namespace std::chrono_literals;
    // Returns how long the wait really took. With a limit of 60 seconds, anything under 30 shows
    // that an event ended it, with ample room for a slow machine.
    auto const wait = [](std::chrono::milliseconds longest)
    {
        auto const start = std::chrono::steady_clock::now();
        Application::WaitForFrame(start + longest);
        return std::chrono::steady_clock::now() - start;
    };
    auto const reply = HttpClient::SendAsync({.Address = Server.Address("/")});
    EXPECT_LT(wait(60s), 30s);
    EXPECT_FALSE(reply.IsDone()) << "it arrives with a frame";
    StepFrames();
    EXPECT_TRUE(reply.IsDone());

    auto const work = RunOnWorker([] { std::this_thread::sleep_for(10ms); });
    EXPECT_LT(wait(60s), 30s);
    StepFrames();
    EXPECT_TRUE(work.IsDone());
    // Both wake-ups have been used up by now; a leftover one would cut this wait short of its 20
    // milliseconds.
    EXPECT_GE(wait(20ms), 20ms) << "nothing is left to wake it";
}

TEST_F(HttpClientTest, FollowsRedirectsWithoutTakingSecretsToAnotherHost)
{
    // Both names reach the same server, but the client must compare the host by name, so this
    // counts as another host.
    auto const otherHost = ReplaceAll(Server.Address("/there"), "127.0.0.1", "localhost");
    Server.On("/start", {.Status = 302, .Headers = {{"Location", "/here"}, {"Set-Cookie", "a=1"}}});
    Server.On("/here", {.Status = 307, .Headers = {{"Location", otherHost}}});
    Server.On("/there", {.Body = "arrived"});
    Server.On("/file", {.Status = 302, .Headers = {{"Location", "file:///etc/passwd"}}});
    Server.On("/circle", {.Status = 302, .Headers = {{"Location", "/circle"}}});

    EXPECT_EQ(AsText(Send("/start", {.Method = HttpMethod::Post, .Headers = {{"Authorization", "secret"}}}).Body), "arrived");
    // The 302 turns the POST into a GET, and the 307 then keeps the method it was given, which is
    // GET by that time.
    EXPECT_THAT(Server.RequestLines(), ElementsAre("POST /start", "GET /here", "GET /there"));
    auto const requests = Server.Requests();
    EXPECT_EQ(requests[1].Headers.Find("Cookie"), "a=1");
    EXPECT_EQ(requests[1].Headers.Find("Authorization"), "secret");
    EXPECT_EQ(requests[2].Headers.Find("Cookie"), std::nullopt);
    EXPECT_EQ(requests[2].Headers.Find("Authorization"), std::nullopt);

    // A redirect may not lead to a local file, and a circle has to end by itself instead of being
    // followed for ever.
    EXPECT_FALSE(Send("/file").IsSuccess());
    EXPECT_FALSE(Send("/circle").IsSuccess());
}

TEST_F(HttpClientTest, CookiesFollowTheirAttributesAndOutlastTheRunEnciphered)
{
    // One cookie for each rule: a lasting one, a short one with = in its value, one without a
    // Path, one for TLS and one that has already expired.
    Server.On("/auth/in",
        {.Headers = {{"Set-Cookie", "REFRESH=long-secret; Path=/; Max-Age=86400; HttpOnly"},
             {"Set-Cookie", "ACCESS=a=b; path=/; max-age=60"}, {"Set-Cookie", "NEAR=1"}, {"Set-Cookie", "TLS=1; Path=/; Secure"},
             {"Set-Cookie", "OLD=1; Path=/; Expires=Thu, 01 Jan 1970 00:00:00 GMT"}}});
    Server.On("/out", {.Headers = {{"Set-Cookie", "REFRESH=; Path=/; Max-Age=0"}}});
    Send("/auth/in");
    EXPECT_THAT(Files::ReadText(Paths::Data() / "cookies.dat"), testing::Not(testing::HasSubstr("long-secret")));
    // Ends the run, so the cookies expected below must have survived in the file.
    Shutdown();

    // NEAR takes its path from the address that set it, /auth. That covers /auth/token but not
    // /author, because a match has to end at a slash. TLS is held back on plain HTTP.
    EXPECT_EQ(CookiesSentTo("/auth/token"), "REFRESH=long-secret; ACCESS=a=b; NEAR=1");
    EXPECT_EQ(CookiesSentTo("/author"), "REFRESH=long-secret; ACCESS=a=b");
    EXPECT_EQ(HttpClient::Cookies().Find("http://localhost", "REFRESH"), std::nullopt);
    AdvanceWallClock(TimeSpan::FromMinutes(2));
    // Two minutes outlive ACCESS with its 60 seconds but not REFRESH with its day. This request
    // still carries REFRESH; its reply deletes the cookie, so the next one sends none.
    EXPECT_EQ(CookiesSentTo("/out"), "REFRESH=long-secret");
    EXPECT_EQ(CookiesSentTo("/"), "");
}

TEST_F(HttpClientTest, NoHostCanFloodTheJarOrPushOutTheCookiesOfAnother)
{
    HttpClient::Cookies().Set("https://example.com", "REFRESH", "kept");
    ScriptedServer::Reply flood;
    for (int i = 0; i < 200; ++i)
        flood.Headers.Add("Set-Cookie", fmt::format("c{}=1", i));
    // Too long, without an equals sign, without a name, and with a control character: none of
    // these may enter the jar or take a place in it.
    for (auto const& broken : {"long=" + std::string(5000, 'x'), std::string("bare"), std::string("=nameless"), std::string("a=\x01")})
        flood.Headers.Add("Set-Cookie", broken);
    Server.On("/flood", flood);
    Send("/flood");

    auto const sent = CookiesSentTo("/");
    // Of 200 cookies the newest 50 stay, c150 to c199.
    EXPECT_THAT(sent, testing::AllOf(testing::StartsWith("c150=1; "), testing::EndsWith("; c199=1")));
    EXPECT_EQ(HttpClient::Cookies().Find("https://example.com", "REFRESH"), "kept");
}

TEST_F(HttpClientTest, ADamagedCookieFileIsAnEmptyJar)
{
    // The file must be damaged before the first use of the jar in this test, and the log capture
    // must be in place by then to see the one message.
    Files::WriteText(Paths::Data() / "cookies.dat", std::string(100, 'x'));
    LogCapture const log;
    HttpClient::Cookies().Set(Server.Address(), "a", "1");
    EXPECT_EQ(CookiesSentTo("/"), "a=1");
    EXPECT_THAT(log.Lines(), ElementsAre(testing::HasSubstr("cookies.dat")));
}

TEST_F(HttpClientTest, TheCacheAnswersWhileFreshThenAsksWhetherTheReplyHasChanged)
{
    // Five replies for six fetches. A fetch that the cache answers alone takes none, so the
    // request count in each expectation tells which reply was used.
    Server.On("/cover",
        {{.Body = "one\n\n", .Headers = {{"ETag", "\"1\""}, {"Cache-Control", "public, max-age=60"}}}, {.Status = 304},
            {.Body = "two", .Headers = {{"ETag", "\"2\""}}}, {.Status = 304}, {.Body = "three"}});
    auto const fetch = [&]
    {
        auto const response = Send("/cover", {.UsesCache = true});
        auto const requests = Server.Requests();
        return std::tuple(std::string(AsText(response.Body)), response.IsFromCache, requests.size(),
            requests.back().Headers.Find("If-None-Match").value_or(""));
    };
    using testing::FieldsAre;

    EXPECT_THAT(fetch(), FieldsAre("one\n\n", false, 1, ""));
    Shutdown();
    // Still one request: the stored reply outlived the shutdown and is within its 60 seconds.
    EXPECT_THAT(fetch(), FieldsAre("one\n\n", true, 1, ""));
    AdvanceWallClock(TimeSpan::FromMinutes(2));
    // Now stale, so the client sends the ETag. The 304 has no body; the text comes from the cache
    // and counts as cached.
    EXPECT_THAT(fetch(), FieldsAre("one\n\n", true, 2, "\"1\""));
    // The 304 has also renewed the 60 seconds, so no third request is made.
    EXPECT_THAT(fetch(), FieldsAre("one\n\n", true, 2, "\"1\""));
    AdvanceWallClock(TimeSpan::FromMinutes(2));
    EXPECT_THAT(fetch(), FieldsAre("two", false, 3, "\"1\""));
    // The second reply named no lifetime, so it is checked with the server at once, without the
    // clock being moved.
    EXPECT_THAT(fetch(), FieldsAre("two", true, 4, "\"2\""));

    auto const file = DownloadCache::Folder() / Files::List(DownloadCache::Folder()).at(0);
    // The extra character makes the entry unusable. The next request therefore carries no ETag,
    // since a 304 would leave the client without a body to show.
    Files::WriteText(file, Files::ReadText(file) + "!");
    EXPECT_THAT(fetch(), FieldsAre("three", false, 5, ""));
}

TEST_F(HttpClientTest, TheCacheKeepsNothingThatItMayNot)
{
    Server.On("/private", {.Headers = {{"ETag", "1"}, {"Cache-Control", "no-store"}}});
    Server.On("/missing", {.Status = 404, .Headers = {{"ETag", "1"}}});
    Server.On("/fine", {.Headers = {{"ETag", "1"}}});
    // Without a length, the end of the connection looks the same whether the body is complete or
    // cut, so it may not be kept.
    Server.On("/perhaps-cut", {.Body = "hal", .Headers = {{"ETag", "1"}}, .End = ScriptedServer::Ending::AnswerWithoutLength});
    Send("/private", {.UsesCache = true});
    Send("/missing", {.UsesCache = true});
    Send("/perhaps-cut", {.UsesCache = true});
    // The same path would be cacheable, but a request with a body is not, and the next one never
    // asks for the cache.
    Send("/fine", {.Body = ToBytes("{}"), .UsesCache = true});
    Send("/fine");
    EXPECT_EQ(DownloadCache::SpaceOccupied(), 0);
}

}
