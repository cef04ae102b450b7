/*
 * Holds the state of the notification settings and the presenter that fetches, changes and
 * publishes it. The state joins two sources, the server's packet and the device's permission, and
 * its helpers can be read before a packet has come. The setters share one save, which needs the
 * packet of an earlier fetch.
 */
#pragma once

#include "engine/tasks/Task.h"
#include "foundation/records/NotificationSettingPacket.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Network
{
using INotificationSettingsRepository = class NetworkNotificationSettingsRepository;
}

namespace Plumvine::Services
{
class INotificationService;
}

namespace Plumvine::Screens
{

struct NotificationSettingState
{
    std::optional<NotificationSettingPacket> NotificationSettingsPacket; // As the server told them last.
    bool IsNotificationsEnabled = false; // By the device.

    // Without a packet this and the next two answers are false, so the toggles read as off before
    // the first fetch.
    bool AllowsNovelUpdateNotification() const { return NotificationSettingsPacket && NotificationSettingsPacket->IsAllowUpdateReceive; }
    bool AllowsEventNotification() const { return NotificationSettingsPacket && NotificationSettingsPacket->IsAllowEventReceive; }
    bool AllowsNightEventNotification() const { return NotificationSettingsPacket && NotificationSettingsPacket->IsAllowNightReceive; }
    // Without a packet the date is a default one. It is not shown then, as the consent reads as
    // off too.
    DateTimeOffset AllowsEventNotificationUpdatedAt() const
    {
        return NotificationSettingsPacket ? NotificationSettingsPacket->EventReceiveUpdatedAt : DateTimeOffset();
    }
    DateTimeOffset AllowsNightEventNotificationUpdatedAt() const
    {
        return NotificationSettingsPacket ? NotificationSettingsPacket->NightReceiveUpdatedAt : DateTimeOffset();
    }
};

// The state follows the server's answers alone, so a change that fails has nothing to take back.
class NotificationSettingScreenPresenter final : public Presenter<NotificationSettingState>
{
public:
    NotificationSettingScreenPresenter(Ref<Services::INotificationService>, Ref<Network::INotificationSettingsRepository>);

    // Has to be called when the permission may have changed; the presenter does not watch it by
    // itself.
    void ReadPermission();
    void OpenNotificationSettings();

    // False means that the request failed. A cancelled token throws instead.
    Task<bool> FetchAsync(CancellationToken);
    Task<bool> SetAllowsNovelUpdateNotificationAsync(bool value, CancellationToken);
    // Without events there are none at night either.
    Task<bool> SetAllowsEventNotificationAsync(bool value, CancellationToken);
    // Changes the night value alone; the screen disables its row while events are off.
    Task<bool> SetAllowsNightEventNotificationAsync(bool value, CancellationToken);

private:
    Task<bool> SetAllowsNotificationAsync(NotificationSettingPacket::Changes, CancellationToken);
    void Store(NotificationSettingPacket const&);

    Ref<Services::INotificationService> m_notificationService;
    Ref<Network::INotificationSettingsRepository> m_notificationSettingsRepository;
};

}
