#include "app/platform/PlatformStartUp.h"

#include "api/account/AccountCalls.h"
#include "api/account/NotificationSettingsRepository.h"
#include "app/platform/INotificationService.h"
#include "app/platform/RemoteConfigService.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/base/Log.h"
#include "engine/host/Application.h"
#include "foundation/settings/ServerConfiguration.h"

namespace Plumvine
{

using namespace Services;

namespace
{

std::string SignedInUserId()
{
    auto const accounts = App::Get<AccountService>();
    return accounts && accounts->Account() ? accounts->Account()->UserId : std::string();
}

Task<> RegisterPushTokenAsync(Ref<INotificationService> notifications)
{
    auto const userId = SignedInUserId();
    auto const repository = App::Get<Network::INotificationSettingsRepository>();
    if (userId.empty() || !repository)
        co_return;

    auto const settings = co_await repository->GetSettingsAsync();
    if (settings.IsOk() && notifications && SignedInUserId() == userId)
        Run(Network::WebServiceHelper::CallRegisterNotificationTokenAPI(notifications->Token()));
}

}

void AdaptivePerformanceConfig::Setup(Ref<IPerformanceHints> const& hints)
{
    constexpr int carefulFrameRate = 30;
    if (hints && hints->IsActive())
    {
        Application::SetTargetFrameRate(static_cast<int>(hints->MaxFrameRate()));
        hints->EnableAutomaticControl();
        return;
    }
    Log::Warning("{}", hints ? "The device's performance hints are inactive" : "The device gives no performance hints");
    Application::SetTargetFrameRate(carefulFrameRate);
}

void StartAttribution(IInstallAttribution& attribution, ServerConfiguration const& configuration)
{
    auto const& keys = configuration.AppsFlyer;
    if (!keys)
        return;
    if (!attribution.Initialize(keys->DevKey, keys->AppId))
        return Log::Error("Install attribution could not be started");

    Log::Info("Install attribution is initialised");
    attribution.Responded.Connect(&attribution, [](int status) { Log::Debug("Install attribution got the status {}", status); });
    attribution.Start();
}

Task<> StartCloudServicesAsync(Ref<ICloudServices> cloud, Ref<RemoteConfigService> remoteConfig, Ref<INotificationService> notifications)
{
    if (auto const missing = co_await cloud->CheckDependencies())
    {
        Log::Error("Analytics, remote configuration and push messages are off: {}", *missing);
        co_return;
    }
    cloud->EnableAnalytics();
    Run(remoteConfig->FetchAsync());

    cloud->TokenReceived.Connect(notifications.Get(),
        [notifications](std::string const& token)
        {
            notifications->OnTokenReceived(token);
            Run(RegisterPushTokenAsync(notifications));
        });
    cloud->MessageReceived.Connect(
        notifications.Get(), [notifications](auto const& message) { notifications->OnMessageReceived(message); });
    cloud->StartMessaging();
}

}
