#include "app/platform/AndroidNotificationsService.h"

#include "engine/layout/StyleSheet.h"
#include "engine/text/Utf16.h"
#include "ui/UIService.h"

namespace Plumvine::Services
{

AndroidNotificationsService::AndroidNotificationsService(Ref<INotificationCenter> center)
    : m_center(std::move(center))
{
}

Task<> AndroidNotificationsService::Initialize()
{
    m_center->RegisterChannel({
        .Id = DEFAULT_CHANNEL_ID,
        .Name = UIService::GetString("COMMON_TEXT_NOTIFICATION_CHANNEL"),
        .Description = UIService::GetString("COMMON_TEXT_NOTIFICATION_CHANNEL_DESC"),
    });
    return m_center->RequestPermission();
}

void AndroidNotificationsService::OnMessageReceived(PushMessage const& message)
{
    auto const& notification = message.Notification;
    if (!notification)
        return;
    m_center->Send({
        .ChannelId = IsEmptyOrWhiteSpace(notification->ChannelId) ? DEFAULT_CHANNEL_ID : notification->ChannelId,
        .Title = notification->Title,
        .Text = notification->Body,
        .SmallIcon = "ic_stat_notification",
        .Colour = StyleSheet::Colour("accent"),
    });
}

}
