#include "api/social/BrowserSignInPlugin.h"

#include "api/social/RedirectListener.h"
#include "api/social/TokenExchange.h"
#include "engine/crypto/Crypto.h"
#include "engine/http/Url.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"

#include <fmt/format.h>

namespace Plumvine::Network
{

constexpr double patienceSeconds = 120;

Task<SocialCredential> BrowserSignInPlugin::SignIn(SocialType type, OAuth2Configuration provider, CancellationToken token)
{
    auto const state = Crypto::ToHex(Crypto::RandomBytes(16));
    auto const code = co_await AuthorizeAsync(provider, state, token);
    if (type == SocialType::Google || code.Value.empty())
        co_return code;
    co_return SocialCredential{co_await ExchangeCodeAsync(provider, code, state)};
}

Task<SocialCredential> BrowserSignInPlugin::AuthorizeAsync(OAuth2Configuration provider, std::string state, CancellationToken token)
{
    RedirectListener listener;
    auto const page = fmt::format("{}{}response_type=code&client_id={}&redirect_uri={}&state={}", provider.AuthUri,
        provider.AuthUri.find('?') == std::string::npos ? '?' : '&', Url::Escape(provider.ClientId), Url::Escape(listener.Address()),
        state);
    if (!Platform::Get().OpenWebAddress(page))
        co_return {};

    auto hasBrowser = true;
    auto const pageWatcher = Make<Object>();
    Platform::Get().BrowserFailed.Connect(pageWatcher.Get(), [&](std::string_view address) { hasBrowser = hasBrowser && address != page; });

    auto const deadline = Time::UnscaledElapsed() + patienceSeconds;
    while (!IsDestroyed() && !token.IsCancelled() && hasBrowser && Time::UnscaledElapsed() < deadline)
    {
        co_await Frame::Next();
        if (auto answer = listener.Poll())
            co_return (*answer)["state"] == state ? SocialCredential{(*answer)["code"], listener.Address()} : SocialCredential();
    }
    co_return {};
}

}
