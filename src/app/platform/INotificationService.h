#pragma once

#include "app/platform/PlatformSdks.h"

namespace Plumvine::Services
{

class INotificationService : public Object
{
public:
    // The last push token, or empty.
    virtual std::string Token() const = 0;
    virtual bool IsNotificationsEnabled() const = 0;
    virtual void OpenNotificationSettings() = 0;

    virtual void OnTokenReceived(std::string const& token) = 0;
    virtual void OnMessageReceived(PushMessage const&) = 0;
};

}
