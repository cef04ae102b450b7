/*
 * Plays the sign-in provider for Google, Kakao and Naver during development, on paths under
 * /auth/dev. Authorize redirects back to the app with a code that lasts two minutes, and
 * ExchangeCode swaps that code for an access token. A grant carries the data from the first step
 * to the second.
 */
#include "engine/http/Url.h"
#include "server/Routes.h"
#include "server/rules/Accounts.h"
#include "server/rules/Html.h"
#include "server/rules/Secrets.h"

namespace Plumvine::Server
{

namespace
{

// The fields of both steps of an authorisation-code flow. Any client id and secret will do.
struct ProviderRequest
{
    std::string redirect_uri;
    std::string state;
    std::string login_hint = "reader"; // Who signs in.
    std::string code;

    TRELLIS_DESCRIBE(ProviderRequest, redirect_uri, state, login_hint, code)
};

template<SocialType provider>
Response Authorize(Call& call, ProviderRequest const& request)
{
    // Codes go to loopback addresses only; otherwise a page is shown, as there is no accepted
    // address to redirect to.
    auto target = Url::Parse(request.redirect_uri);
    if (!target || !target->IsLoopback() || request.login_hint.empty())
        return HtmlPage(call, {"로그인할 수 없어요", "<p>앱에서 로그인을 다시 시작해 주세요.</p>"},
            {"You can't sign in", "<p>Please start again in the app.</p>"}, 400);

    // The grant's UserId holds the social token here and its Address the redirect_uri, both of
    // which ExchangeCode reads back.
    auto const code = Secrets::Issue(call,
        {GrantKind::ProviderCode, Accounts::SocialToken(provider, request.login_hint), request.redirect_uri,
            call.Now + TimeSpan::FromMinutes(2)});
    target->Query = "code=" + code + "&state=" + Url::Escape(request.state);
    return {302, {{"Location", target->ToString()}, {"Cache-Control", "no-store"}}};
}

template<SocialType provider>
Response ExchangeCode(Call& call, ProviderRequest const& request)
{
    auto const* const grant = Secrets::FindGrant(call, GrantKind::ProviderCode, request.code);
    // The prefix check keeps a code issued for one provider from being exchanged at another's
    // path.
    if (!grant || grant->Address != request.redirect_uri || !grant->UserId.starts_with(Accounts::SocialToken(provider, "")))
        return JsonResponse({{"error", "invalid_grant"}}, 400);

    // Built before UseUp, since grant points to the entry being used up.
    auto response = JsonResponse({{"access_token", grant->UserId}, {"token_type", "Bearer"}});
    Secrets::UseUp(call, request.code);
    return response;
}

template<SocialType provider>
void AddProvider(Routes& routes)
{
    auto const path = "/auth/dev/" + Accounts::ProviderName(provider);
    routes.Add("GET " + path + "/authorize", &Authorize<provider>, {.Access = Access::Outside, .IsChangingGet = true});
    routes.Add("POST " + path + "/token", &ExchangeCode<provider>, {Access::Outside});
}

}

void AddProviderRoutes(Routes& routes)
{
    AddProvider<SocialType::Google>(routes);
    AddProvider<SocialType::Kakao>(routes);
    AddProvider<SocialType::Naver>(routes);
}

}
