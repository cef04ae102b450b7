/*
 * Lets the user switch three kinds of notifications on and off, with a button that leads to the
 * device's own settings. A tap on a row runs ToggleAsync, which has the presenter save the change;
 * the resulting state comes back through Render, where the rows get their values. No toggle does
 * anything until a first fetch has succeeded. The device's permission is read again when the app's
 * pause or focus changes, as it decides whether the rows can be used.
 */
#include "api/account/NotificationSettingsRepository.h"
#include "app/platform/INotificationService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "screens/account/menu/EventNotificationToggleItem.h"
#include "screens/account/menu/MenuButtonItem.h"
#include "screens/account/notifications/NotificationSettingScreenPresenter.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

namespace
{

std::string UpdateMessage(std::string const& name, bool isOn)
{
    return UIService::GetString(isOn ? "USER_TEXT_NOTIFICATION_REGISTER" : "USER_TEXT_NOTIFICATION_UNREGISTER", name);
}

// Consent to advertising is confirmed with its date.
std::string ConsentMessage(std::string const& name, bool isOn)
{
    auto const today = DateTimeOffset::Now().Calendar();
    return UIService::GetString(isOn ? "USER_TEXT_NOTIFICATION_REGISTER_EVENT" : "USER_TEXT_NOTIFICATION_UNREGISTER_EVENT", today.Year,
        today.Month, today.Day, name);
}

// Keeps the toggle and its date in step: a date is shown only while the consent is on.
void ShowConsent(EventNotificationToggleItem& row, bool isOn, DateTimeOffset acceptedAt, bool animate)
{
    row.SetOn(isOn, animate);
    if (isOn)
        row.ShowAcceptedDate(acceptedAt);
    else
        row.HideAcceptedDate();
}

}

class NotificationSettingScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    using Setter = Task<bool> (NotificationSettingScreenPresenter::*)(bool, CancellationToken);
    using MessageBuilder = std::string (*)(std::string const& name, bool isOn);

    void OnShow() override { Run(FetchAsync()); }
    MenuToggleItemParameter ToggleRow(MenuItemParameter texts, Setter, MessageBuilder);
    void Render(NotificationSettingState const&);
    Task<> FetchAsync();
    Task<> ToggleAsync(Ref<MenuToggleItem> row, Setter, MessageBuilder);

    Ref<MenuButtonItem> m_deviceNotificationSettingButton;
    Ref<MenuToggleItem> m_novelUpdateNotificationButton;
    Ref<EventNotificationToggleItem> m_eventNotificationButton;
    Ref<EventNotificationToggleItem> m_nightEventNotificationButton;
    Owned<NotificationSettingScreenPresenter> m_presenter;
    // Set after the first successful fetch and not cleared again. Until then taps are ignored, and
    // Render passes it as the animate flag, so the first values appear without an animation.
    bool m_isFetched = false;
    // Held by ToggleAsync during a save. It is shared by the three rows, so only one change runs
    // at a time.
    bool m_isChanging = false;

    TRELLIS_DESCRIBE(NotificationSettingScreen, m_deviceNotificationSettingButton, m_novelUpdateNotificationButton,
        m_eventNotificationButton, m_nightEventNotificationButton);
};

TRELLIS_COMPONENT(NotificationSettingScreen);

void NotificationSettingScreen::OnSetup(UIParameter const& parameter)
{
    using Settings = NotificationSettingScreenPresenter;
    TopBarScene::OnSetup(parameter);
    m_presenter = MakePresenter<Settings>(App::Get<Services::INotificationService>(), App::Get<Network::INotificationSettingsRepository>());
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_NOTIFICATION"});

    m_deviceNotificationSettingButton->OnSetup(MenuButtonItemParameter{
        {"USER_TEXT_NOTI_SETTINGS", "USER_TEXT_NOTI_SETTINGS_DESC"}, {this, [this] { m_presenter->OpenNotificationSettings(); }}});
    m_novelUpdateNotificationButton->OnSetup(ToggleRow({"USER_TEXT_NOTI_NOVEL_UPDATE", "USER_TEXT_NOTI_NOVEL_UPDATE_DESC"},
        &Settings::SetAllowsNovelUpdateNotificationAsync, UpdateMessage));
    m_eventNotificationButton->OnSetup(
        ToggleRow({"USER_TEXT_NOTI_EVENT", "USER_TEXT_NOTI_EVENT_DESC"}, &Settings::SetAllowsEventNotificationAsync, ConsentMessage));
    m_nightEventNotificationButton->OnSetup(ToggleRow({"USER_TEXT_NOTI_NIGHT_EVENT", {"USER_TEXT_NOTI_NIGHT_EVENT_DESC", "21", "08"}},
        &Settings::SetAllowsNightEventNotificationAsync, ConsentMessage));

    // A desktop's window is not paused while its user is in the system's settings; it only loses the focus.
    Platform::Get().PauseChanged.Connect(this, [this](bool) { m_presenter->ReadPermission(); });
    Platform::Get().FocusChanged.Connect(this, [this](bool) { m_presenter->ReadPermission(); });
    // Subscribed after the rows are set up, because Render writes to them.
    m_presenter->State().Subscribe(this, [this](auto const& state) { Render(state); });
}

// One handler serves the three rows. What differs is the presenter's setter and the function that
// words the toast; the row itself arrives with the tap.
MenuToggleItemParameter NotificationSettingScreen::ToggleRow(MenuItemParameter texts, Setter setter, MessageBuilder message)
{
    return {std::move(texts), {this, [this, setter, message](MenuToggleItem& row) { Run(ToggleAsync(&row, setter, message)); }}};
}

void NotificationSettingScreen::Render(NotificationSettingState const& state)
{
    m_novelUpdateNotificationButton->SetOn(state.AllowsNovelUpdateNotification(), m_isFetched);
    ShowConsent(*m_eventNotificationButton, state.AllowsEventNotification(), state.AllowsEventNotificationUpdatedAt(), m_isFetched);
    ShowConsent(
        *m_nightEventNotificationButton, state.AllowsNightEventNotification(), state.AllowsNightEventNotificationUpdatedAt(), m_isFetched);
    m_novelUpdateNotificationButton->SetInteractable(state.IsNotificationsEnabled, m_isFetched);
    m_eventNotificationButton->SetInteractable(state.IsNotificationsEnabled, m_isFetched);
    // Night events depend on events: with the device's permission given and events off, the other
    // two rows can be used and this one cannot.
    m_nightEventNotificationButton->SetInteractable(state.IsNotificationsEnabled && state.AllowsEventNotification(), m_isFetched);
}

// A failed fetch leaves the screen only if none has succeeded before. Later failures keep the
// values that are already shown.
Task<> NotificationSettingScreen::FetchAsync()
{
    if (co_await ShowBusy(m_presenter->FetchAsync(DestroyToken())))
        m_isFetched = true;
    else if (!m_isFetched)
        LeaveUnloaded();
}

Task<> NotificationSettingScreen::ToggleAsync(Ref<MenuToggleItem> row, Setter setter, MessageBuilder message)
{
    // A tap before the first answer or during another change is dropped, not queued.
    if (!m_isFetched || m_isChanging)
        co_return;
    if (row->IsInteractable())
    {
        // Released when the coroutine ends, also when a cancelled wait throws, so the rows cannot
        // stay locked.
        auto const changing = Hold(m_isChanging);
        // The request is for the opposite of what the row shows, so a row that is off sends true.
        // The toast reads the row again after the answer, and so reports the value the state has
        // given it, not the one that was asked for.
        if (co_await ShowBusy(((*m_presenter).*setter)(!row->IsOn(), DestroyToken())))
            Service().ShowToast(message(GetString(row->ParameterAs<MenuItemParameter>().TitleLocalKey), row->IsOn()));
    }
    else if (!m_presenter->State().Value().IsNotificationsEnabled)
    {
        // The row is disabled because the device blocks notifications, so the popup offers the way
        // to its settings. A night row that is disabled only because events are off reaches
        // neither branch, and its tap has no effect.
        Service().ShowPopupUI<NoticePopup>({.MessageText = GetString("USER_TEXT_NOTIFICATION_SETTINGS_UPDATE"),
            .Cancelable = true,
            .OnClickConfirm = {this, [this] { m_presenter->OpenNotificationSettings(); }}});
    }
}

}
