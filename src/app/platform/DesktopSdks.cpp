#include "app/platform/DesktopSdks.h"

#include "engine/base/Log.h"
#include "engine/json/Serialize.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Frame.h"

namespace Plumvine::DesktopSdks
{

namespace
{

class PerformanceHints final : public IPerformanceHints
{
    bool IsActive() const override { return true; }
    float MaxFrameRate() const override { return 60; }
    void EnableAutomaticControl() override {}
};

class NotificationCenter final : public INotificationCenter
{
    static constexpr std::string_view permission = "notifications";

    void RegisterChannel(NotificationChannel const& channel) override { Log::Debug("Notification channel {}", channel.Id); }
    Task<> RequestPermission() override { return Task<>::Completed(); }
    bool AreNotificationsEnabled(std::string_view) const override { return Platform::Get().HasPermission(permission); }
    void OpenSettings() override { Platform::Get().OpenAppSettings(); }
    void Send(LocalNotification const& notification) override { Log::Info("Notification: {}: {}", notification.Title, notification.Text); }
};

class InstallAttribution final : public IInstallAttribution
{
    bool Initialize(std::string const& devKey, std::string const&) override { return !devKey.empty(); }
    void Start() override { Log::Debug("Installs are not reported from the desktop"); }
};

class RemoteConfig final : public IRemoteConfig
{
    void SetDefaults(Values defaults) override { m_defaults = std::move(defaults); }

    Task<> Fetch() override
    {
        co_await Frame::Next(DestroyToken());
        if (!Files::Exists(RemoteConfigFile()))
            co_return;
        auto const values = FromJson<std::map<std::string, bool>>(ParseJson(Files::ReadText(RemoteConfigFile())));
        m_fetched = {values.begin(), values.end()};
    }

    Task<> Activate() override
    {
        co_await Frame::Next(DestroyToken());
        m_active = m_fetched;
    }

    bool GetBool(std::string_view key) const override
    {
        for (auto const* values : {&m_active, &m_defaults})
        {
            if (auto const found = values->find(key); found != values->end())
                return found->second;
        }
        return false;
    }

    Values m_defaults;
    Values m_fetched;
    Values m_active;
};

class CloudServices final : public ICloudServices
{
    Task<std::optional<std::string>> CheckDependencies() override { return Task<std::optional<std::string>>::Completed(); }
    void EnableAnalytics() override { Log::Debug("Analytics go to this log"); }
    // Without a token the server keeps no notification settings for the device.
    void StartMessaging() override { TokenReceived("desktop-" + Platform::Get().DeviceId()); }
};

}

PlatformSdks Create()
{
    return {Make<PerformanceHints>(), Make<NotificationCenter>(), Make<InstallAttribution>(), Make<RemoteConfig>(), Make<CloudServices>()};
}

Path RemoteConfigFile()
{
    return Paths::Data() / "remote-config.json";
}

}
