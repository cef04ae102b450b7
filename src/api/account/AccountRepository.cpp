#include "api/account/AccountRepository.h"

#include "api/Calls.h"
#include "api/NetworkUtility.h"
#include "api/account/AccountCalls.h"
#include "api/account/AccountPacketMapper.h"
#include "engine/platform/Platform.h"

namespace Plumvine::Network
{

namespace
{

std::string DeviceId()
{
    return Platform::Get().DeviceId();
}

ApiRequest TokenLogin()
{
    return Post("/auth/token", TokenLoginRequest(), Handling(unauthorized, ErrorCode::EXPIRED_REFRESH_TOKEN));
}

// The user's drafts are named by the id.
AccountPacket Identified(AccountPacket packet)
{
    if (packet.UserId.empty())
        throw JsonError("expected the id of the user", "userId");
    return packet;
}

AccountModel ToAccount(AccountPacket packet)
{
    return AccountPacketMapper::ToAccountModel(Identified(std::move(packet)));
}

// How a server answers that no longer knows the sign-in.
std::vector const unknownSignIn{unauthorized, ErrorCode::EXPIRED_ACCESS_TOKEN, ErrorCode::EXPIRED_REFRESH_TOKEN};

bool IsUnknownSignIn(ErrorCode code)
{
    return std::ranges::find(unknownSignIn, code) != unknownSignIn.end();
}

// Whether a request that was to end the sign-in, and has failed, has ended it all the same: only its reply may have been lost. A sign-in
// that has run out by itself proves nothing, and whoever has waited for a silent server does not wait for it again.
Task<bool> HasEndedSignIn(ErrorCode code)
{
    if (code == ErrorCode::REQUEST_TIMED_OUT || code == ErrorCode::CONNECTION_TIMED_OUT || !WebServiceHelper::HasRefreshToken())
        co_return false;
    co_return IsUnknownSignIn(co_await WebServiceHelper::Quietly([] { return SendForCode(TokenLogin()); }));
}

std::optional<std::string> UnlessEmpty(std::string text)
{
    return text.empty() ? std::nullopt : std::optional(std::move(text));
}

}

bool NetworkAccountRepository::HasRefreshToken() const
{
    return WebServiceHelper::HasRefreshToken();
}

Task<Result<AccountPacket, ErrorCode>> NetworkAccountRepository::SignUp(
    SocialType socialType, std::string email, std::string password, std::string socialToken, std::string nickname, bool allowsEvent)
{
    SignUpRequest request;
    request.DeviceId = DeviceId();
    request.SocialType = socialType;
    request.Nickname = std::move(nickname);
    request.IsAllowEventReceive = allowsEvent;
    if (socialType == SocialType::Email)
    {
        request.Email = std::move(email);
        request.Password = NetworkUtility::HashPassword(password);
    }
    else
    {
        request.SocialToken = std::move(socialToken);
    }
    return Fetch<AccountPacket, ErrorCode>(Post("/user", request), Identified);
}

Task<Result<AccountModel, ErrorCode>> NetworkAccountRepository::Login(
    std::optional<SocialType> socialType, std::string email, std::string password, std::string socialToken)
{
    auto call = TokenLogin();
    if (socialType == SocialType::Email)
        call = Post("/auth/local", LocalLoginRequest{{}, DeviceId(), std::move(email), NetworkUtility::HashPassword(password)});
    else if (socialType)
        call = Post("/auth/social", SocialLoginRequest{{}, DeviceId(), *socialType, std::move(socialToken)});
    return Fetch<AccountPacket, ErrorCode>(std::move(call), ToAccount);
}

Task<Result<AccountModel>> NetworkAccountRepository::Login()
{
    return Fetch<AccountPacket>(TokenLogin(), ToAccount);
}

Task<ErrorCode> NetworkAccountRepository::Logout()
{
    // A server that no longer knows the sign-in has nothing left to end.
    auto const code
        = co_await SendForCode(Network::Delete("/auth/token", Json(), {.ErrorCodes = unknownSignIn, .IgnoreNextRequest = true}));
    if (code != ErrorCode::OK && !IsUnknownSignIn(code) && !co_await HasEndedSignIn(code))
        co_return code;
    WebServiceHelper::ClearCookies();
    co_return ErrorCode::OK;
}

Task<Result<std::optional<std::string>, ErrorCode>> NetworkAccountRepository::Update(std::string email, std::string password)
{
    UpdateUserRequest const request{
        UnlessEmpty(std::move(email)), UnlessEmpty(password.empty() ? "" : NetworkUtility::HashPassword(password))};
    // Unlike Fetch, this takes a reply without a body: the change is made, whether or not the server names the address.
    auto const reply = std::make_shared<Json>();
    auto const sent = co_await WebServiceHelper::Request(Patch("/user", request), [reply](Json const& body) { *reply = body; });
    if (!sent.IsOk())
        co_return Error(sent.Error().Code);
    auto const* const address = FindMember(*reply, "email");
    co_return Ok(address && address->is_string() ? UnlessEmpty(address->get<std::string>()) : std::nullopt);
}

Task<ErrorCode> NetworkAccountRepository::Delete()
{
    auto const code = co_await SendForCode(Network::Delete("/user"));
    if (code != ErrorCode::OK && (IsUnknownSignIn(code) || !co_await HasEndedSignIn(code)))
        co_return code;
    WebServiceHelper::ClearCookies();
    co_return ErrorCode::OK;
}

Task<Result<bool>> NetworkAccountRepository::CheckEmailDuplication(std::string email)
{
    auto const result = co_await WebServiceHelper::CallDuplicatedEmailAPI(std::move(email));
    if (result.IsOk() || result.Error().Code == ErrorCode::DUPLICATED_EMAIL)
        co_return Ok(result.IsOk());
    co_return Error();
}

Task<Result<AccountPacket, ErrorCode>> NetworkAccountRepository::GetUser()
{
    return Fetch<AccountPacket, ErrorCode>(Get("/user"), Identified);
}

Task<Result<AccountMailVerifyInfoPacket, ErrorCode>> NetworkAccountRepository::GetUserMailVerify()
{
    return Fetch<AccountMailVerifyInfoPacket, ErrorCode>(
        Get("/user/mail/verify/info", Json(), Handling(ErrorCode::ALREADY_VERIFIED_EMAIL)));
}

}
