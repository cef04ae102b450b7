#pragma once

#include "app/platform/INotificationService.h"

namespace Plumvine::Services
{

// Shows push messages as local notifications.
class AndroidNotificationsService final : public INotificationService
{
public:
    static constexpr auto DEFAULT_CHANNEL_ID = "default_channel";

    explicit AndroidNotificationsService(Ref<INotificationCenter>);

    // Ends when the user has answered the system's question.
    Task<> Initialize();

    std::string Token() const override { return m_token; }
    bool IsNotificationsEnabled() const override { return m_center->AreNotificationsEnabled(DEFAULT_CHANNEL_ID); }
    void OpenNotificationSettings() override { m_center->OpenSettings(); }
    void OnTokenReceived(std::string const& token) override { m_token = token; }
    void OnMessageReceived(PushMessage const&) override;

private:
    Ref<INotificationCenter> m_center;
    std::string m_token;
};

}
