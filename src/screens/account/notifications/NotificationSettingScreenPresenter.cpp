/*
 * Keeps the state of the notification settings: the device's permission and the packet the server
 * last returned. The three public setters each describe their change and hand it to
 * SetAllowsNotificationAsync, which applies it to the stored packet and saves the result. A fetch
 * has to succeed first, since a change needs a packet to start from.
 */
#include "screens/account/notifications/NotificationSettingScreenPresenter.h"

#include "api/account/NotificationSettingsRepository.h"
#include "app/platform/INotificationService.h"

namespace Plumvine::Screens
{

// The base is initialised before the members, so the permission is read while the parameter still
// holds the service that is moved afterwards.
NotificationSettingScreenPresenter::NotificationSettingScreenPresenter(
    Ref<Services::INotificationService> notificationService, Ref<Network::INotificationSettingsRepository> repository)
    : Presenter({.IsNotificationsEnabled = notificationService->IsNotificationsEnabled()})
    , m_notificationService(std::move(notificationService))
    , m_notificationSettingsRepository(std::move(repository))
{
}

void NotificationSettingScreenPresenter::ReadPermission()
{
    m_state.Update([&](auto& next) { next.IsNotificationsEnabled = m_notificationService->IsNotificationsEnabled(); });
}

void NotificationSettingScreenPresenter::OpenNotificationSettings()
{
    m_notificationService->OpenNotificationSettings();
}

Task<bool> NotificationSettingScreenPresenter::FetchAsync(CancellationToken token)
{
    auto const fetched = co_await m_notificationSettingsRepository->GetSettingsAsync();
    // The caller may have gone during the wait; the throw keeps the answer out of the state.
    token.ThrowIfCancelled();
    if (!fetched.IsOk())
        co_return false;
    // An answer without a packet is still a success: the default is stored, and the setters can
    // build on it.
    Store(fetched.Value().value_or(NotificationSettingPacket::DEFAULT));
    co_return true;
}

Task<bool> NotificationSettingScreenPresenter::SetAllowsNovelUpdateNotificationAsync(bool value, CancellationToken token)
{
    return SetAllowsNotificationAsync({.IsAllowUpdateReceive = value}, std::move(token));
}

Task<bool> NotificationSettingScreenPresenter::SetAllowsEventNotificationAsync(bool value, CancellationToken token)
{
    // Turning events off also sends false for the night. Turning them on leaves the night value
    // unset, so it is no part of the change.
    return SetAllowsNotificationAsync(
        {.IsAllowEventReceive = value, .IsAllowNightReceive = value ? std::nullopt : std::optional(false)}, std::move(token));
}

Task<bool> NotificationSettingScreenPresenter::SetAllowsNightEventNotificationAsync(bool value, CancellationToken token)
{
    return SetAllowsNotificationAsync({.IsAllowNightReceive = value}, std::move(token));
}

Task<bool> NotificationSettingScreenPresenter::SetAllowsNotificationAsync(
    NotificationSettingPacket::Changes changes, CancellationToken token)
{
    // Without a stored packet the method returns false and sends no request.
    auto const settings = m_state->NotificationSettingsPacket;
    if (!settings)
        co_return false;
    auto const saved = co_await m_notificationSettingsRepository->SaveSettingsAsync(settings->With(changes));
    token.ThrowIfCancelled();
    if (saved.IsOk())
        Store(saved.Value());
    co_return saved.IsOk();
}

void NotificationSettingScreenPresenter::Store(NotificationSettingPacket const& settings)
{
    // This is the presenter's own token, checked in addition to the one the caller passed in.
    m_token.ThrowIfCancelled();
    m_state.Update([&](auto& next) { next.NotificationSettingsPacket = settings; });
}

}
