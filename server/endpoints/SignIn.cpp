/*
 * Handles sign-up, sign-in by password or social provider, session renewal, and the checks for a
 * free email or nickname. Sign-up and both sign-ins first settle which user is meant, then share
 * one last step that opens the session and builds the account packet. Renewal skips that step
 * because the session code hands back the user itself. A failed Require ends the call, so later
 * steps can rely on what was checked.
 */
#include "engine/crypto/Crypto.h"
#include "server/Routes.h"
#include "server/rules/Accounts.h"
#include "server/rules/Secrets.h"
#include "server/rules/Sessions.h"

namespace Plumvine::Server
{

namespace
{

AccountPacket Admit(Call& call, User const& user, std::string const& deviceId)
{
    Sessions::Open(call, user, deviceId);
    return Accounts::ToPacket(call, user);
}

AccountPacket SignUp(Call& call, SignUpRequest const& request)
{
    User user{
        .Id = Secrets::ToUuid(Crypto::RandomBytes(16)),
        .Nickname = request.Nickname,
        .CreatedAt = call.Now,
        .HasEventConsent = request.IsAllowEventReceive,
        .Wallet = {.RefilledAt = call.Now},
    };
    if (request.SocialType == SocialType::Email)
    {
        user.Email = request.Email.value_or("");
        Accounts::RequireFreeEmail(call, user.Email);
        // A missing password and an empty one fail alike, so the optional holds a value when it is
        // dereferenced below.
        Require(!request.Password.value_or("").empty());
        user.Password = Secrets::HashPassword(*request.Password);
    }
    else
    {
        auto const socialId = Accounts::SocialIdIn(request.SocialType, request.SocialToken.value_or(""));
        Require(!Accounts::FindBySocialId(call, request.SocialType, socialId), ErrorCode::ALREADY_SIGNED_UP);
        user.Socials[request.SocialType] = socialId;
    }
    Accounts::RequireFreeNickname(call, user.Nickname);
    // The user enters the store only after the email or social id and the nickname have been
    // accepted, so a refused sign-up leaves no account.
    call.Store.Users[user.Id] = user;
    return Admit(call, user, request.DeviceId);
}

AccountPacket SignInByPassword(Call& call, LocalLoginRequest const& request)
{
    auto const* const user = call.Store.FindUserByEmail(request.Email);
    Require(user, ErrorCode::LOGIN_FAILED);
    Require(Secrets::IsPasswordOf(*user, request.Password), ErrorCode::INVALID_PASSWORD);
    return Admit(call, *user, request.DeviceId);
}

AccountPacket SignInByProvider(Call& call, SocialLoginRequest const& request)
{
    auto const* const user
        = Accounts::FindBySocialId(call, request.SocialType, Accounts::SocialIdIn(request.SocialType, request.SocialToken));
    // A provider identity without an account is refused here, not signed up on the fly; that takes
    // a separate POST /user.
    Require(user, ErrorCode::NOT_SIGNED_UP);
    return Admit(call, *user, request.DeviceId);
}

AccountPacket Renew(Call& call)
{
    return Accounts::ToPacket(call, Sessions::Renew(call));
}

void CheckEmail(Call& call, EmailPacket const& request)
{
    Accounts::RequireFreeEmail(call, request.Email);
}

void CheckNickname(Call& call, NicknameRequest const& request)
{
    Accounts::RequireFreeNickname(call, request.Nickname);
}

}

void AddSignInRoutes(Routes& routes)
{
    routes.Add("POST /user", SignUp, {Access::Open});
    routes.Add("POST /auth/local", SignInByPassword, {Access::Open});
    routes.Add("POST /auth/social", SignInByProvider, {Access::Open});
    routes.Add("POST /auth/token", Renew, {Access::Open});
    routes.Add("DELETE /auth/token", Sessions::Close, {Access::Open});
    routes.Add("GET /user/validation/email", CheckEmail, {Access::Open});
    routes.Add("GET /user/validation/nickname", CheckNickname, {Access::Open});
}

}
