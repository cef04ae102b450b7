/*
 * Shows the space the download cache uses and the space available, and lets the user limit or
 * clear the cache. A slider value passes through LimitAt into a StorageLimit, which feeds the
 * label and, when the whole percent has changed, the stored rate. The caching service may be
 * absent; the screen then shows fallback values and stores nothing. Once the transition has ended,
 * the cache is maintained and the figures are read again.
 */
#include "app/services/AppCaching.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/storage/DownloadCache.h"
#include "engine/text/Text.h"
#include "screens/account/storage/StorageLimit.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

using Services::AppCaching;

class StorageSpaceScreen final : public TopBarScene, public ISceneTransitionCallback
{
public:
    void OnSetup(UIParameter const&) override;
    void OnTransitionEnd() override { Run(MaintainAsync()); }

private:
    StorageLimit LimitAt(float sliderValue) const;
    void ShowLimit(StorageLimit const&);
    void SetStorageSpaceValue(float);
    void ResetInfoText();
    void AskToClear();
    Task<> MaintainAsync();

    Ref<Text> m_usedText;
    Ref<Text> m_availableText;
    Ref<Button> m_deletecacheButton;
    Ref<Text> m_spacesettingText;
    Ref<Slider> m_spaceSettingSlider;
    Ref<AppCaching> m_appCaching;
    int m_storgespaceValue = 0; // The percentage that is shown.

    TRELLIS_DESCRIBE(StorageSpaceScreen, m_usedText, m_availableText, m_deletecacheButton, m_spacesettingText, m_spaceSettingSlider);
};

TRELLIS_COMPONENT(StorageSpaceScreen);

void StorageSpaceScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TITLE_STORAGE"});
    m_appCaching = App::Get<AppCaching>();
    // Set without a notification and before the handler is connected, so opening the screen does
    // not write the rate back.
    m_spaceSettingSlider->SetValueWithoutNotify(m_appCaching ? m_appCaching->StorageSpaceRate() : 0);
    m_spaceSettingSlider->ValueChanged.Connect(this, [this](float value) { SetStorageSpaceValue(value); });
    m_deletecacheButton->OnClick(this, [this] { AskToClear(); });
    // Called directly because SetStorageSpaceValue would return early at 0 percent, the value
    // m_storgespaceValue starts with, and leave the label unset.
    ShowLimit(LimitAt(m_spaceSettingSlider->Value()));
    ResetInfoText();
}

StorageLimit StorageSpaceScreen::LimitAt(float sliderValue) const
{
    if (m_appCaching)
        return StorageLimit::At(sliderValue, m_appCaching->TotalSpace());
    // Without the service the least size stands in for the disk. At() then caps the bytes at
    // MintoBytes for any rate, so the share is added afterwards: a rate of 0.5 gives 1.5 times
    // MintoBytes.
    auto limit = StorageLimit::At(sliderValue, AppCaching::MintoBytes);
    limit.Bytes += static_cast<int64_t>(limit.Rate * AppCaching::MintoBytes);
    return limit;
}

void StorageSpaceScreen::ShowLimit(StorageLimit const& limit)
{
    m_storgespaceValue = limit.Percentage;
    m_spacesettingText->SetText(limit.IsUnlimited() ? GetString("COMMON_TEXT_UNLIMITED") : GetBytesToVolumeStr(limit.Bytes));
}

// Storing writes the preferences to the disk, so a drag does it once for each whole percent.
void StorageSpaceScreen::SetStorageSpaceValue(float value)
{
    auto const limit = LimitAt(value);
    // A move from 0.502 to 0.509 stays at 50 and stops here; 0.512 gives 51 and is shown and
    // stored.
    if (limit.Percentage == m_storgespaceValue)
        return;
    ShowLimit(limit);
    if (m_appCaching)
        m_appCaching->SetStorageSpaceRate(limit.Rate);
}

void StorageSpaceScreen::ResetInfoText()
{
    m_usedText->SetText(GetBytesToVolumeStr(m_appCaching ? m_appCaching->SpaceOccupied() : 0));
    m_availableText->SetText(GetBytesToVolumeStr(m_appCaching ? m_appCaching->AvailableSpace() : 0));
}

void StorageSpaceScreen::AskToClear()
{
    // Runs only when the popup is confirmed. The figures are read again after the clearing.
    auto const clear = [this]
    {
        if (m_appCaching)
            DownloadCache::Clear();
        ResetInfoText();
    };
    Service().ShowPopupUI<NoticePopup>({.TitleText = GetString("USER_TEXT_DELETE_CACHE_STORAGE"),
        .MessageText = GetString("USER_TEXT_DELETE_CACHE_STORAGE_POPUP"),
        .Cancelable = true,
        .OnClickConfirm = {this, clear}});
}

Task<> StorageSpaceScreen::MaintainAsync()
{
    constexpr std::chrono::days maximumAge{30};
    if (!m_appCaching)
        co_return;
    co_await DownloadCache::MaintainAsync(maximumAge, DestroyToken());
    // The maintenance may have changed the space in use, so both figures are renewed.
    ResetInfoText();
}

}
