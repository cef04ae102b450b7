/*
 * Answers the app's requests from a state in memory, which is also kept in a file if the options
 * name one. A request is matched to a route and worked on a copy of the state under a lock; the
 * copy takes the state's place only when the answer is no error and the request may change
 * something. Refusals thrown on the way become error responses in AnswerAtOnce.
 */
#include "server/Backend.h"

#include "engine/base/Ascii.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "server/rules/Sessions.h"
#include "server/seed/Seed.h"

namespace Plumvine::Server
{

namespace
{

State Load(Path const& file)
{
    if (file.empty() || !Files::Exists(file))
        return MakeSampleState();
    try
    {
        return State::FromSaved(ParseJson(Files::ReadText(file)));
    }
    catch (JsonError const& error)
    {
        // A broken file ends the start instead of giving way to the sample, which the constructor
        // would at once write over it.
        throw std::runtime_error(fmt::format("{} cannot be read: {}", file.string(), error.what()));
    }
}

Response ErrorResponse(int status, int code, std::string_view message)
{
    return JsonResponse({{"statusCode", code}, {"message", message}}, status);
}

// Status 401 makes the app renew its sign-in, and give it up when that fails too: wrong credentials must never get it.
Response ErrorResponse(Refusal const& refusal)
{
    auto const code = refusal.Code();
    auto const isSignedOut = code == ErrorCode::EXPIRED_ACCESS_TOKEN || code == ErrorCode::EXPIRED_REFRESH_TOKEN;
    return ErrorResponse(isSignedOut ? 401 : 400, static_cast<int>(code), refusal.what());
}

std::string RequestLine(Request const& request)
{
    return request.Method + " " + request.Path;
}

std::vector<int> VersionNumbers(std::string_view version)
{
    std::vector<int> numbers;
    for (auto const piece : Split(version, '.'))
        numbers.push_back(ParseNumber<int>(piece).value_or(0));
    while (!numbers.empty() && numbers.back() == 0)
        numbers.pop_back();
    return numbers;
}

void Admit(Call& call, Access access)
{
    if (access == Access::Outside)
        return;
    // A missing cookie counts as the lowest version. This comes before the sign-in, so an outdated
    // app hears about its version first.
    auto const version = VersionNumbers(FindCookie(call.Http, "APP_VERSION").value_or(""));
    Require(version >= VersionNumbers(call.Store.Settings.MinimumAppVersion), ErrorCode::APP_NOT_MATCH_VERSION);
    if (access == Access::SignedIn)
        call.Caller = Sessions::Authenticate(call);
}

}

Backend::Backend(ServerOptions options)
    : m_options(std::move(options))
{
    for (auto const add : {AddSignInRoutes, AddAccountRoutes, AddMailRoutes, AddProviderRoutes, AddServiceRoutes, AddPageRoutes,
             AddNovelListRoutes, AddReadingRoutes, AddFavoriteRoutes, AddTicketUseRoutes, AddWalletRoutes, AddShopRoutes, AddCommentRoutes,
             AddSettlementRoutes, AddWorkshopNovelRoutes, AddWorkshopEpisodeRoutes, AddCharacterRoutes, AddIllustrationRoutes})
        add(m_routes);

    auto state = Load(m_options.StateFile);
    state.Settings.TicketUseMethod = m_options.TicketUseMethod.value_or(state.Settings.TicketUseMethod);
    // Writes the file at once, with a fresh sample or the overridden setting in it.
    Commit(std::move(state));
}

Response Backend::Answer(Request const& request, std::string const& host)
{
    auto response = AnswerAtOnce(request, host);
    // Asked after the work is done: it is the reply that waits, not the change.
    if (m_options.DelaysReply)
        response.IsDue = m_options.DelaysReply(RequestLine(request));
    return response;
}

Response Backend::AnswerAtOnce(Request const& request, std::string const& host)
{
    // Loopback is no protection from a page that the developer has open in a browser.
    if (request.Headers.Find("Origin").value_or(host) != host)
        return ErrorResponse(403, 403, "pages of other sites may not call this server");
    try
    {
        return Transact(request, host);
    }
    catch (Refusal const& refusal)
    {
        return ErrorResponse(refusal);
    }
    catch (JsonError const& error)
    {
        return ErrorResponse(Refusal(ErrorCode::INVALID_PARAM, error.what()));
    }
    catch (std::exception const& error)
    {
        // The details go to the log, while the caller gets a general message.
        Log::Error("The development server could not answer a request: {}", error.what());
        return ErrorResponse(500, 500, "internal error");
    }
}

Response Backend::Transact(Request const& request, std::string const& host)
{
    auto const line = RequestLine(request);
    // Can refuse a request before its route is looked up and before the lock is taken.
    if (auto const code = m_options.OnRequest ? m_options.OnRequest(line) : std::nullopt)
        throw Refusal(*code);
    std::string argument;
    auto const* const route = m_routes.Match(line, argument);
    if (!route)
        return ErrorResponse(404, 404, "there is no such endpoint");

    // Held from the copy to the commit. Otherwise two requests could start from the same state,
    // and the later commit would undo the earlier one.
    std::unique_lock lock(m_mutex);
    auto draft = m_state;
    Call call{
        .Http = request, .Store = draft, .Now = DateTimeOffset::UtcNow() + draft.Settings.ClockOffset, .Host = host, .Argument = argument};
    Admit(call, route->Access);
    call.Content = RequestContent::Parse(request);
    auto response = route->Answer(call);
    // Drops the draft, and with it the cookies and mails of the call.
    if (response.Status >= 400)
        return response;
    // What a GET does to its draft is lost unless its route is marked as changing.
    if (request.Method != "GET" || route->IsChangingGet)
        Commit(std::move(draft));
    // The callbacks below run without the lock, so that one which calls Set or Snapshot does not
    // wait for this request.
    lock.unlock();

    for (auto const& cookie : call.Cookies)
        response.Headers.Add("Set-Cookie", cookie);
    if (m_options.OnMail)
        std::ranges::for_each(call.Mails, m_options.OnMail);
    if (m_options.DeliversReply)
        response.Delivery = m_options.DeliversReply(line);
    return response;
}

// Needs the lock, except in the constructor. The file is written first: if that throws, the state
// in memory remains the old one.
void Backend::Commit(State state)
{
    if (!m_options.StateFile.empty())
        Files::WriteText(m_options.StateFile, ToText(state.ToSaved()));
    m_state = std::move(state);
}

void Backend::Set(std::string_view path, Json const& value)
{
    std::scoped_lock const lock(m_mutex);
    // Set on a copy, so that a path or value that fails leaves the state as it was.
    auto draft = m_state;
    draft.Set(path, value);
    Commit(std::move(draft));
}

Json Backend::Snapshot() const
{
    std::scoped_lock const lock(m_mutex);
    return m_state.ToSaved();
}

}
