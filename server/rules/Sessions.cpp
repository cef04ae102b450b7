/*
 * Keeps signed-in sessions and the two cookies that prove them. Open and Renew give a session
 * fresh tokens, storing the digests and sending the tokens as cookies; Authenticate and Renew find
 * the session again by digesting the cookie sent. Both kinds of token share this code through
 * TokenKind, whose member pointers choose the digest and the life. Both lives count from the one
 * IssuedAt.
 */
#include "server/rules/Sessions.h"

#include "server/rules/Secrets.h"

#include <fmt/format.h>

#include <algorithm>

namespace Plumvine::Server::Sessions
{

namespace
{

struct TokenKind
{
    std::string_view Cookie;
    std::string Session::* Digest;
    TimeSpan Settings::* Life;
    ErrorCode Failure;
};

constexpr TokenKind accessToken{"ACCESS_TOKEN", &Session::AccessDigest, &Settings::AccessTokenLife, ErrorCode::EXPIRED_ACCESS_TOKEN};
constexpr TokenKind refreshToken{"REFRESH", &Session::RefreshDigest, &Settings::RefreshTokenLife, ErrorCode::EXPIRED_REFRESH_TOKEN};

void SetCookie(Call& call, TokenKind const& kind, std::string_view value, TimeSpan life)
{
    call.Cookies.push_back(
        fmt::format("{}={}; Max-Age={}; Path=/; HttpOnly; SameSite=Strict", kind.Cookie, value, life.Ticks() / TimeSpan::TicksPerSecond));
}

void IssueTokens(Call& call, Session& session)
{
    session.IssuedAt = call.Now;
    for (auto const& kind : {accessToken, refreshToken})
    {
        auto const token = Secrets::NewToken();
        session.*kind.Digest = Secrets::Digest(token);
        // Both cookies last as long as the refresh token. When the access token itself ends is
        // decided by HasRunOut.
        SetCookie(call, kind, token, call.Store.Settings.RefreshTokenLife);
    }
}

std::string SentDigest(Call const& call, TokenKind const& kind)
{
    return Secrets::Digest(FindCookie(call.Http, kind.Cookie).value_or(""));
}

auto IsOpenedBy(std::string digest, TokenKind const& kind)
{
    return [=](Session const& session)
    { return session.*kind.Digest == digest || (kind.Digest == refreshToken.Digest && session.FormerRefreshDigest == digest); };
}

bool HasRunOut(Call const& call, Session const& session, TokenKind const& kind)
{
    return call.Now >= session.IssuedAt + call.Store.Settings.*kind.Life;
}

void RefuseBanned(User const& user)
{
    if (user.BanReason)
        throw Refusal(ErrorCode::LOGIN_BANNED_USER, *user.BanReason);
}

// The reference leads into a vector, so no session may be added or erased while it is held.
Session& SessionOf(Call& call, TokenKind const& kind)
{
    auto const session = std::ranges::find_if(call.Store.Sessions, IsOpenedBy(SentDigest(call, kind), kind));
    Require(session != call.Store.Sessions.end() && !HasRunOut(call, *session, kind), kind.Failure);
    RefuseBanned(call.Store.Users.at(session->UserId));
    return *session;
}

}

void Open(Call& call, User const& user, std::string const& deviceId)
{
    RefuseBanned(user);
    // Signing in is where sessions past their refresh life are removed, for all users.
    std::erase_if(call.Store.Sessions, [&](Session const& session) { return HasRunOut(call, session, refreshToken); });
    IssueTokens(call, call.Store.Sessions.emplace_back(Session{.UserId = user.Id, .DeviceId = deviceId}));
}

Session Authenticate(Call& call)
{
    return SessionOf(call, accessToken);
}

User& Renew(Call& call)
{
    auto& session = SessionOf(call, refreshToken);
    IssueTokens(call, session);
    // The token just used becomes the former one. A client that missed the answer can thus renew
    // with it again, and it stays valid until the newer one is used.
    session.FormerRefreshDigest = SentDigest(call, refreshToken);
    return call.Store.Users.at(session.UserId);
}

void Close(Call& call)
{
    for (auto const& kind : {accessToken, refreshToken})
    {
        // Age is not checked here: an expired token still ends its session.
        std::erase_if(call.Store.Sessions, IsOpenedBy(SentDigest(call, kind), kind));
        // Max-Age=0 makes the browser drop the cookie.
        SetCookie(call, kind, "", {});
    }
}

void CloseOthers(Call& call, std::string const& userId)
{
    std::erase_if(call.Store.Sessions,
        [&](Session const& session) { return session.UserId == userId && session.RefreshDigest != call.Caller.RefreshDigest; });
}

}
