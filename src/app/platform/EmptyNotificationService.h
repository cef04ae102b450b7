#pragma once

#include "app/platform/INotificationService.h"
#include "engine/base/Log.h"

namespace Plumvine::Services
{

// For a device without push messages: it never has a token, and shows nothing.
class EmptyNotificationService final : public INotificationService
{
public:
    std::string Token() const override { return {}; }
    bool IsNotificationsEnabled() const override { return true; }
    void OpenNotificationSettings() override { Log::Info("Open Notification Settings"); }
    void OnTokenReceived(std::string const&) override {}
    void OnMessageReceived(PushMessage const&) override {}
};

}
