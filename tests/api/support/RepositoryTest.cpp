/*
 * Carries out the checks that the repository tests share. A Task turned into an Outcome is awaited
 * before the body of the check runs, so the global errors it caused can be compared right away.
 * Refused, Handled and AbortAt empty the server's error list, which is why TearDown can treat
 * whatever is left as unexpected.
 */
#include "tests/api/support/RepositoryTest.h"

#include "engine/base/Ascii.h"
#include "engine/drawing/Bitmap.h"
#include "engine/http/HttpClient.h"

namespace Plumvine::Testing
{

namespace
{

void ExpectFailure(Outcome const& outcome, ErrorCode code)
{
    EXPECT_FALSE(outcome.IsOk);
    // An outcome without a code passes this line, because the expected code takes its place.
    EXPECT_EQ(ToString(outcome.Code.value_or(code)), ToString(code));
}

std::vector<std::string> Names(std::vector<ErrorCode> const& codes)
{
    return Each(codes, [](ErrorCode code) { return ToString(code); });
}

}

Outcome::Outcome(Task<ErrorCode> call)
    : Code(Await(std::move(call)))
{
    IsOk = Code == ErrorCode::OK;
}

RepositoryTest::RepositoryTest(Server::ServerOptions options)
    : server(std::move(options))
{
    // Runs after the repository members are built, so they are made before there is a web service.
    server.Connect();
}

void RepositoryTest::TearDown()
{
    EXPECT_THAT(Names(server.TakeGlobalErrors()), IsEmpty());
}

void RepositoryTest::AbortAt(std::source_location place)
{
    // Taking the errors here keeps TearDown from reporting them a second time.
    throw std::runtime_error(fmt::format("the call in line {} failed: {}", place.line(), fmt::join(Names(server.TakeGlobalErrors()), " ")));
}

void RepositoryTest::Refused(Outcome const& outcome, ErrorCode code, std::source_location place)
{
    // Adds the caller's line to failures that are raised in here.
    testing::ScopedTrace const trace(place.file_name(), static_cast<int>(place.line()), "here");
    ExpectFailure(outcome, code);
    // Exactly one error is allowed, so reporting the same one twice fails too.
    EXPECT_THAT(Names(server.TakeGlobalErrors()), ElementsAre(ToString(code)));
}

void RepositoryTest::Handled(Outcome const& outcome, ErrorCode code, std::source_location place)
{
    testing::ScopedTrace const trace(place.file_name(), static_cast<int>(place.line()), "here");
    ExpectFailure(outcome, code);
    EXPECT_THAT(Names(server.TakeGlobalErrors()), IsEmpty());
}

void RepositoryTest::ExpectNoChange(std::function<void()> const& calls, std::source_location place)
{
    auto const before = server->Snapshot();
    // The calls must await their own tasks, or a change could land after the second snapshot.
    calls();
    if (auto const after = server->Snapshot(); after != before)
        ADD_FAILURE_AT(place.file_name(), static_cast<int>(place.line())) << "the state changed: " << ToText(Json::diff(before, after));
}

void RepositoryTest::SetFor(std::string const& email, std::string const& path, Json const& value)
{
    server->Set("/users/" + email + "/" + path, value);
}

// The jar keeps cookies by host, and this name of the machine is another host.
HttpResponse RepositoryTest::Visit(std::string const& address, FormFields const& form)
{
    HttpRequest request{
        .Method = form.empty() ? HttpMethod::Get : HttpMethod::Post, .Address = ReplaceAll(address, "//127.0.0.1", "//localhost")};
    if (!form.empty())
        request.SetForm(form);
    return Await(HttpClient::SendAsync(std::move(request)));
}

std::shared_ptr<Texture> RepositoryTest::Picture(int width)
{
    return Texture::Create(Bitmap({width, 4}, Color::White()));
}

int RepositoryTest::WidthOfPictureAt(std::string const& address)
{
    auto const bitmap = Bitmap::Decode(Visit(address).Body);
    // 0 stands for a body that could not be decoded as a picture.
    return bitmap ? bitmap->Size().Width : 0;
}

List<ManagedEpisodeScriptModel> RepositoryTest::Chain(std::vector<IEpisodeScriptModel> const& lines)
{
    // Lines with the order ids 10, 20 and 30 get the next ids 20, 30 and -1, where -1 ends the
    // chain.
    std::vector<ManagedEpisodeScriptModel> chain;
    for (size_t i = 0; i < lines.size(); ++i)
        chain.push_back({EpisodeScriptState::NONE, lines[i], i + 1 < lines.size() ? lines[i + 1].OrderId() : -1});
    return chain;
}

}
