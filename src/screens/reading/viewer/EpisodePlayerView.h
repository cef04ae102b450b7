#pragma once

#include "core/StateProperty.h"
#include "engine/base/Enum.h"
#include "engine/reactive/ReactiveProperty.h"
#include "player/script/SimpleEpisodeScriptProvider.h"
#include "player/stage/StageRegistries.h"
#include "screens/reading/backlog/ViewerLogModel.h"
#include "screens/reading/viewer/EpisodePlayerViewParameter.h"
#include "screens/reading/viewer/ScreenModeSwitch.h"
#include "ui/UIBase.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvelle::UI
{
class UIPopup;
}

namespace Plumvine::Episode
{
class Command;
class IScriptPlayer;
class StageHost;
}

namespace Plumvine::Screens
{

class MenuWidget;
class SeekBar;
class ToggleItemWidget;

TRELLIS_ENUM(
    EpisodePlayerViewState, int, None, Created, Initializing, InitializeFailed, Initialized, Playing, Cancelled, Finished, Destroyed);

// Plays an episode inside a screen, and takes the stage, its assets and its music along when it is destroyed. It is a child of the
// screen's column. In full screen the stage lies behind the screen, which therefore has no fill of its own and hides its other parts.
class EpisodePlayerView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void Show() override;
    // The episode waits until the next Show.
    void Hide() override;

    // Builds the stage and ends with the episode. Whatever its value, a completion flag asks for the end scene.
    Task<> PlayAsync(
        Episode::StageRegistries, Episode::IEpisodeScriptProvider, int startPosition, std::optional<bool> isCompleted, CancellationToken);
    // Plays again on the stage that PlayAsync has built.
    Task<> StartPlayAsyncInternal(Episode::IEpisodeScriptProvider, int startPosition, std::optional<bool> isCompleted, CancellationToken);
    // The reader's tap.
    void Continue();

    // Ends when the screen has turned, or when the other mode was asked for meanwhile.
    Task<> SetScreenModeAsync(bool isFullScreen);

    void OpenLogView(Episode::IEpisodeScriptProvider const&, Episode::ICharacterRegistry const&);
    void CloseLogView();

    EpisodePlayerViewState State() const { return m_state; }
    bool IsLastCommand() const { return m_progress.Value() >= 1; }
    // IScriptPlayer::noLine until the first line is reached.
    int64_t CurrentScriptID() const;
    int64_t CurrentOrderID() const;

    // It stands on the pause screen in full screen.
    std::string Title() const;
    void SetTitle(std::string_view);

    ReactiveProperty<int>& SpeedMultiplierIndex() { return m_speedMultiplierIndex; }
    ReactiveProperty<bool>& AutoPlay() { return m_autoPlay; }
    ReactiveProperty<bool>& IsPaused() { return m_isPaused; }
    ReadOnlyProperty<float> Progress() const { return m_progress; }
    ReadOnlyProperty<float> PreloadProgress() const { return m_preloadProgress; }
    ReadOnlyProperty<Ref<Episode::Command>> CurrentCommand() const { return m_currentCommand; }
    ReadOnlyProperty<Ref<Episode::Command>> CompleteCommand() const { return m_completeCommand; }
    ReadOnlyProperty<bool> IsFullScreenMode() const { return m_isFullScreenMode; }

    // Called with false when the reader leaves full screen by the view's own menu.
    Callback<bool> OnClickNormalScreenMode;

private:
    void Update() override;
    void OnRectChanged() override;
    void OnDestroyed() override;

    void BindPlayback();
    void BindMenu();
    void RunClockIfWatched();
    void HoldAutoPlayUnderDialogs();
    Task<> CloseSubMenuLaterAsync(CancellationToken);

    Task<> SetupEngineAsync(Episode::StageRegistries, CancellationToken);
    void FollowScriptPlayer();
    Ref<Episode::IScriptPlayer> ScriptPlayer() const;
    void SetState(EpisodePlayerViewState);

    void SetProgress(float);
    void Seek(float rate);
    void FeedLog();

    void AdaptToScreenMode(bool isFullScreen);

    Ref<SceneObject> m_playerArea;
    Ref<SceneObject> m_renderTargetImage;
    Ref<SceneObject> m_cover;
    Ref<Button> m_continueButton;
    Ref<SceneObject> m_pauseScreen;
    Ref<Button> m_resumeButton;
    Ref<SceneObject> m_titleGroup;
    Ref<Text> m_titleText;
    Ref<SceneObject> m_menu;
    Ref<MenuWidget> m_menuWidget;
    Ref<ToggleItemWidget> m_subMenuToggle;
    Ref<SceneObject> m_windowedControls;
    std::vector<Ref<SeekBar>> m_seekBars;

    EpisodePlayerViewState m_state = EpisodePlayerViewState::None;
    ReactiveProperty<int> m_speedMultiplierIndex;
    ReactiveProperty<bool> m_autoPlay;
    ReactiveProperty<bool> m_isPaused;
    ReactiveProperty<bool> m_isSubMenuOpened{true};
    ReactiveProperty<bool> m_isFullScreenMode;
    ReactiveProperty<float> m_progress;
    ReactiveProperty<float> m_preloadProgress;
    ReactiveProperty<Ref<Episode::Command>> m_currentCommand;
    ReactiveProperty<Ref<Episode::Command>> m_completeCommand;
    StateProperty<ViewerLogModel> m_addLog;

    Owned<Episode::StageHost> m_stageHost;
    Episode::IEpisodeScriptProvider m_provider;
    Episode::ICharacterRegistry m_characters;
    int m_playCount = 0;
    bool m_isCovered = false;
    bool m_isUnderDialog = false;

    ScreenModeSwitch m_screenModeSwitch;
    CancellationTokenSource m_subMenuTimer;
    Ref<UIPopup> m_logPopup;

    TRELLIS_DESCRIBE(EpisodePlayerView, m_playerArea, m_renderTargetImage, m_cover, m_continueButton, m_pauseScreen, m_resumeButton,
        m_titleGroup, m_titleText, m_menu, m_menuWidget, m_subMenuToggle, m_windowedControls, m_seekBars)
};

}
