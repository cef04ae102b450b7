#include "api/social/TokenExchange.h"

#include "engine/base/Log.h"
#include "engine/http/HttpClient.h"
#include "engine/json/Json.h"

namespace Plumvine::Network
{

// Not through the web service: a provider's 401 is no end of the app's own sign-in, and its errors have no dialog.
Task<std::string> ExchangeCodeAsync(OAuth2Configuration provider, SocialCredential code, std::string state)
{
    FormFields form{
        {"code", code.Value},
        {"client_id", provider.ClientId},
        {"client_secret", provider.ClientSecret},
        {"grant_type", "authorization_code"},
        {"redirect_uri", code.RedirectUri},
    };
    if (!state.empty())
        form.emplace_back("state", state);
    HttpRequest request{.Method = HttpMethod::Post, .Address = provider.TokenUri};
    request.SetForm(form);

    auto const response = co_await HttpClient::SendAsync(std::move(request), {}, Redirects::Strict);
    if (!response.IsSuccess())
    {
        Log::Warning("The sign-in provider gave no token: status {} {}", response.Status, response.Error);
        co_return "";
    }
    auto const reply = ParseJson(AsText(response.Body));
    auto const* const token = FindMember(reply, "access_token");
    co_return token && token->is_string() ? token->get<std::string>() : "";
}

}
