#pragma once

#include "core/Namespaces.h"
#include "engine/base/Color.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

#include <map>
#include <optional>
#include <string>

// What the app needs of a phone's system and of vendors' libraries, and no more. DesktopSdks.h has what stands in for them.
namespace Plumvine
{

class IPerformanceHints : public Object
{
public:
    virtual bool IsActive() const = 0;
    virtual float MaxFrameRate() const = 0;
    virtual void EnableAutomaticControl() = 0;
};

struct NotificationChannel
{
    std::string Id;
    std::string Name;
    std::string Description;
};

struct LocalNotification
{
    std::string ChannelId;
    std::string Title;
    std::string Text;
    std::string SmallIcon;
    Color Colour;
};

// Its channels are of high importance. A notification shows at once, with its whole text, and goes when it is tapped.
class INotificationCenter : public Object
{
public:
    virtual void RegisterChannel(NotificationChannel const&) = 0;
    // Ends when the user has answered, if there was anything to ask.
    virtual Task<> RequestPermission() = 0;
    virtual bool AreNotificationsEnabled(std::string_view channelId) const = 0;
    virtual void OpenSettings() = 0;
    virtual void Send(LocalNotification const&) = 0;
};

class IInstallAttribution : public Object
{
public:
    // False when it cannot work.
    virtual bool Initialize(std::string const& devKey, std::string const& appId) = 0;
    virtual void Start() = 0;

    Signal<int> Responded; // With the HTTP status.
};

// Switches that the operator sets. Fetched values count only once they have been activated.
class IRemoteConfig : public Object
{
public:
    using Values = std::map<std::string, bool, std::less<>>;

    virtual void SetDefaults(Values) = 0;
    // Always asks the source, and throws when that fails.
    virtual Task<> Fetch() = 0;
    virtual Task<> Activate() = 0;
    virtual bool GetBool(std::string_view key) const = 0;
};

struct PushMessage
{
    struct NotificationPart
    {
        std::string Title;
        std::string Body;
        std::string ChannelId;
    };

    std::optional<NotificationPart> Notification;
};

// Analytics and push messaging. The remote configuration depends on them too.
class ICloudServices : public Object
{
public:
    // What is missing; nothing when all is there.
    virtual Task<std::optional<std::string>> CheckDependencies() = 0;
    virtual void EnableAnalytics() = 0;
    virtual void StartMessaging() = 0;

    Signal<std::string const&> TokenReceived;
    Signal<PushMessage const&> MessageReceived;
};

struct PlatformSdks
{
    Owned<IPerformanceHints> PerformanceHints; // Not every device has them.
    Owned<INotificationCenter> NotificationCenter;
    Owned<IInstallAttribution> Attribution;
    Owned<IRemoteConfig> RemoteConfig;
    Owned<ICloudServices> Cloud;
};

}
