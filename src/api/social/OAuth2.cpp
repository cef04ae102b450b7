#include "api/social/OAuth2.h"

#include "api/social/BrowserSignInPlugin.h"
#include "api/social/TokenExchange.h"
#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/tasks/Frame.h"

#include <optional>

namespace Plumvine::Network::OAuth2
{

namespace
{

struct State
{
    IServerConfiguration Configuration;
    Owned<ISocialSignInPlugin> Plugin; // That of the newest call.
};

std::optional<OAuth2Configuration> ProviderFor(SocialType type)
{
    auto const& configuration = Singleton<State>().Configuration;
    switch (type)
    {
    case SocialType::Google: return configuration.Google;
    case SocialType::Kakao: return configuration.Kakao;
    case SocialType::Naver: return configuration.Naver;
    default: return std::nullopt;
    }
}

Task<std::string> SignInAsync(SocialType type, CancellationToken token)
{
    auto const provider = ProviderFor(type);
    if (!provider || token.IsCancelled())
        co_return "";
    auto& plugin = Singleton<State>().Plugin = Make<BrowserSignInPlugin>();
    auto const credential = co_await plugin->SignIn(type, *provider, token);
    if (type != SocialType::Google || credential.Value.empty())
        co_return credential.Value;
    co_return co_await ExchangeCodeAsync(*provider, credential);
}

}

void SetServerConfiguration(IServerConfiguration configuration)
{
    Singleton<State>().Configuration = std::move(configuration);
}

Task<std::string> Android::Login(SocialType type, CancellationToken token)
{
    // So that even a failure answers in a later frame.
    co_await Frame::Next();
    try
    {
        co_return co_await SignInAsync(type, token);
    }
    catch (std::exception const& error)
    {
        Log::Warning("Signing in with {} failed: {}", ToString(type), error.what());
        co_return "";
    }
}

}
