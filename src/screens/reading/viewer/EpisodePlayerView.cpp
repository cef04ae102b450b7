/*
 * Ties an episode's playback to the view's controls, its pause reasons and its screen mode.
 * OnSetup creates the stage host and binds the controls. PlayAsync then builds the stage,
 * subscribes to the script player and plays, and further playbacks can go through
 * StartPlayAsyncInternal on the same stage. What the player reports is copied into the view's own
 * properties, and from there it reaches the seek bars and outside observers. The stage clock is
 * shared by the pause, the cover and the dialogs, so it is switched in one place that weighs all
 * three.
 */
#include "screens/reading/viewer/EpisodePlayerView.h"

#include "core/extensions/UIUtility.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "player/IScriptPlayerExtensions.h"
#include "player/InputManager.h"
#include "player/StageHost.h"
#include "player/ending/EpisodeLastSceneCommand.h"
#include "player/ending/EpisodeLastSceneView.h"
#include "screens/reading/backlog/ViewerLogPopup.h"
#include "screens/reading/backlog/ViewerLogUtility.h"
#include "screens/reading/viewer/MenuWidget.h"
#include "screens/reading/viewer/SeekBar.h"
#include "ui/UIService.h"

#include <algorithm>
#include <cmath>

namespace Plumvine::Screens
{

using namespace Episode;
using enum EpisodePlayerViewState;

TRELLIS_COMPONENT(EpisodePlayerView);

namespace
{

constexpr double subMenuSeconds = 2;

}

void EpisodePlayerView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_state = Created;
    // The host has to exist before the bindings, because their handlers use its clock without a
    // check.
    m_stageHost = Make<StageHost>();
    BindPlayback();
    BindMenu();
}

void EpisodePlayerView::BindPlayback()
{
    // The index counts into SPEED_MULTIPLIERS, so 1 sets a time scale of 1.5. An index outside the
    // array throws.
    m_speedMultiplierIndex.Subscribe(this, [this](int index) { m_stageHost->Clock().SetTimeScale(SpeedMultiplierAt(index)); });
    m_isPaused.Subscribe(this,
        [this](bool isPaused)
        {
            // Lifting the pause need not start the clock: it stays stopped while the view is
            // hidden or under a dialog.
            RunClockIfWatched();
            m_pauseScreen->SetActive(isPaused);
            if (auto const ending = m_currentCommand.Value().As<EpisodeLastSceneCommand>(); ending && ending->SceneView())
                ending->SceneView()->SetTextsVisible(!isPaused);
        });
    Platform::Get().PauseChanged.Connect(this,
        [this](bool isInBackground)
        {
            // Only the way into the background is handled. After the return the episode stays
            // paused until the reader resumes it.
            if (isInBackground)
                m_isPaused.Set(true);
        });

    m_continueButton->OnClick(this, [this] { Continue(); });
    m_resumeButton->OnClick(this, [this] { m_isPaused.Set(false); });
    for (auto const& seekBar : m_seekBars)
        seekBar->Sought.Connect(this, [this](float rate) { Seek(rate); });
}

void EpisodePlayerView::BindMenu()
{
    auto const leaveFullScreen = [this]
    {
        // The listener is called before the mode changes, so it still finds the view in full
        // screen.
        OnClickNormalScreenMode(false);
        Run(SetScreenModeAsync(false));
    };
    m_menuWidget->Setup({this, leaveFullScreen}, *this);
    m_menuWidget->SetOnLogViewClick(this, [this] { OpenLogView(m_provider, m_characters); });

    m_subMenuToggle->Setup(this, m_isSubMenuOpened);
    m_isSubMenuOpened.Subscribe(this,
        [this](bool isOpened)
        {
            m_menuWidget->Node().SetActive(isOpened);
            // Opening and closing both take a new token, so that a wait begun at an earlier
            // opening can't close a menu that was opened later.
            auto const token = m_subMenuTimer.Restart(DestroyToken());
            if (isOpened && m_autoPlay.Value())
                Run(CloseSubMenuLaterAsync(token));
        });
    // Turning auto play on closes the sub menu at once. Turning it off cancels a pending close, so
    // a menu that is open then stays open.
    m_autoPlay.Subscribe(this,
        [this](bool isOn)
        {
            if (isOn)
                m_isSubMenuOpened.Set(false);
            else
                m_subMenuTimer.Cancel();
        });
}

Task<> EpisodePlayerView::CloseSubMenuLaterAsync(CancellationToken token)
{
    // A cancelled wait leaves by an exception, and the menu is not touched.
    co_await Delay(subMenuSeconds, token);
    m_isSubMenuOpened.Set(false);
}

void EpisodePlayerView::RunClockIfWatched()
{
    auto& clock = m_stageHost->Clock();
    // The clock runs only when none of the three reasons holds. If a dialog goes away while the
    // reader has paused, it stays stopped.
    m_isPaused.Value() || m_isCovered || m_isUnderDialog ? clock.Pause() : clock.Resume();
}

void EpisodePlayerView::Show()
{
    // The flag has to change first, because RunClockIfWatched reads it.
    m_isCovered = false;
    RunClockIfWatched();
    m_cover->SetActive(false);
    m_stageHost->SetVisible(true);
    UIBase::Show();
}

void EpisodePlayerView::Hide()
{
    m_isCovered = true;
    RunClockIfWatched();
    m_cover->SetActive(true);
    m_stageHost->SetVisible(false);
    UIBase::Hide();
}

void EpisodePlayerView::OnDestroyed()
{
    m_state = Destroyed;
    m_screenModeSwitch.Restore();
    // The log popup was given m_addLog, so it is closed before that property is disposed of below.
    CloseLogView();

    auto const dispose = [](auto&... properties) { (properties.Dispose(), ...); };
    dispose(m_speedMultiplierIndex, m_autoPlay, m_isPaused, m_isFullScreenMode, m_progress, m_preloadProgress, m_currentCommand,
        m_completeCommand, m_addLog);
    m_stageHost.Reset();
}

Task<> EpisodePlayerView::PlayAsync(StageRegistries registries, IEpisodeScriptProvider provider, int startPosition,
    std::optional<bool> isCompleted, CancellationToken token)
{
    token.ThrowIfCancelled();
    if (auto const& title = ParameterAs<EpisodePlayerViewParameter>().Title; !title.empty())
        SetTitle(title);
    // Kept for the log. It has to be copied here, because the registries are moved into the setup
    // below.
    m_characters = registries.CharacterRegistry;

    co_await SetupEngineAsync(std::move(registries), token);
    co_await StartPlayAsyncInternal(std::move(provider), startPosition, isCompleted, token);
}

// A cancelled setup ends in Destroyed and any other failure in InitializeFailed. Both are thrown
// on, so PlayAsync does not go on to play.
Task<> EpisodePlayerView::SetupEngineAsync(StageRegistries registries, CancellationToken token)
{
    SetState(Initializing);
    try
    {
        auto const& parameter = ParameterAs<EpisodePlayerViewParameter>();
        co_await m_stageHost->SetupAsync(
            parameter.MainCamera, parameter.AssetMgr, parameter.SoundMgr, std::move(registries), std::move(token));
    }
    catch (OperationCanceled const&)
    {
        SetState(Destroyed);
        throw;
    }
    catch (...)
    {
        SetState(InitializeFailed);
        throw;
    }
    SetState(Initialized);
    m_cover->SetActive(false);
    // This has to wait for the setup, because FollowScriptPlayer uses the player service without a
    // null check.
    FollowScriptPlayer();
}

void EpisodePlayerView::FollowScriptPlayer()
{
    auto* const player = ScriptPlayer().Get();
    // The player itself is passed as the owner of these two subscriptions, since their handlers
    // hold it as a plain pointer.
    m_autoPlay.Subscribe(player, [player](bool isOn) { player->SetAutoPlay(isOn); });
    m_isFullScreenMode.Subscribe(player, [player](bool isOn) { player->SetFullScreenMode(isOn); });

    // A total of 0 counts as 1, which avoids a division by zero. With 3 of 12 commands played the
    // share is 0.25.
    player->Progress().Subscribe(this,
        [this](PlayProgress played) { SetProgress(static_cast<float>(played.Current) / static_cast<float>(std::max(played.Total, 1))); });
    player->PreloadProgress().Subscribe(this, [this](float share) { m_preloadProgress.Set(share); });
    player->CompleteCommand().Subscribe(this, [this](Ref<Command> const& command) { m_completeCommand.Set(command); });
    player->CurrentCommand().Subscribe(this,
        [this](Ref<Command> const& command)
        {
            // The log gets its line before observers of CurrentCommand hear of the command.
            FeedLog();
            m_currentCommand.Set(command);
        });
    for (auto const& seekBar : m_seekBars)
        seekBar->SetInteractable(true);
}

Task<> EpisodePlayerView::StartPlayAsyncInternal(
    IEpisodeScriptProvider provider, int startPosition, std::optional<bool> isCompleted, CancellationToken token)
{
    auto const player = ScriptPlayer();
    // Each playback remembers its number. If a second one starts while the first still runs, the
    // count is 2 when the first ends with its 1, so the state stays with the second.
    auto const play = ++m_playCount;
    // The log looks up its lines here later, so the provider is stored before it is moved into the
    // playback.
    m_provider = provider;
    SetState(Playing);

    auto const wasCancelled
        = co_await SuppressCancellation(Episode::PlayAsync(*player, std::move(provider), startPosition, isCompleted, std::move(token)));
    // A playback that a newer one has ended must not tell that one's state.
    if (play == m_playCount)
        SetState(wasCancelled ? Cancelled : Finished);
    // The cancellation is held back only until the state is set. The caller gets it even when a
    // newer playback has taken over the state.
    if (wasCancelled)
        throw OperationCanceled();
}

Ref<IScriptPlayer> EpisodePlayerView::ScriptPlayer() const
{
    return m_stageHost->GetService<IScriptPlayer>();
}

void EpisodePlayerView::SetState(EpisodePlayerViewState state)
{
    // Destroyed is final. A playback that ends after the view was destroyed can't replace it with
    // Cancelled or Finished.
    m_state = IsDestroyed() ? Destroyed : state;
}

void EpisodePlayerView::Continue()
{
    // A tap does nothing while the episode is paused or as long as there is no input manager.
    if (auto const input = m_stageHost->GetService<IInputManager>(); input && !m_isPaused.Value())
        input->Continue();
}

int64_t EpisodePlayerView::CurrentScriptID() const
{
    auto const player = ScriptPlayer();
    return player ? player->ScriptID() : IScriptPlayer::noLine;
}

int64_t EpisodePlayerView::CurrentOrderID() const
{
    auto const player = ScriptPlayer();
    return player ? player->OrderID() : IScriptPlayer::noLine;
}

std::string EpisodePlayerView::Title() const
{
    return m_titleText->GetText();
}

void EpisodePlayerView::SetTitle(std::string_view title)
{
    m_titleText->SetText(title);
}

void EpisodePlayerView::SetProgress(float share)
{
    for (auto const& seekBar : m_seekBars)
        seekBar->ShowProgress(share);
    m_progress.Set(share);
}

void EpisodePlayerView::Seek(float rate)
{
    // Outside a playback there is nothing to seek in, so the bars go back to the last known
    // progress instead of staying where the reader dragged them.
    if (m_state != Playing)
    {
        for (auto const& seekBar : m_seekBars)
            seekBar->ShowProgress(m_progress.Value());
        return;
    }
    // The order matters: the position is set first, then the pause is lifted, because Continue
    // ignores a tap while paused.
    ScriptPlayer()->ResetCommandPosition(rate);
    m_isPaused.Set(false);
    Continue();
}

void EpisodePlayerView::OpenLogView(IEpisodeScriptProvider const& provider, ICharacterRegistry const& characters)
{
    auto const player = ScriptPlayer();
    if (!player || m_logPopup)
        return;
    // Clears the entry left from an earlier log, so that a new popup doesn't start with it.
    m_addLog.Set(ViewerLogModel::Empty());
    m_logPopup = Service().ShowPopup<ViewerLogPopup>({
        .EpisodeScripts = ViewerLogUtility::BuildViewerLogs(provider, characters, player->Position()),
        .UpdateLog = m_addLog,
    });
}

void EpisodePlayerView::CloseLogView()
{
    if (m_logPopup)
        m_logPopup->OnClickClose();
}

void EpisodePlayerView::FeedLog()
{
    // The lookup is made only while a log is open. A line that isn't found or converts to no entry
    // adds nothing.
    auto const* const line = m_logPopup ? m_provider.GetByOrderId(CurrentOrderID()) : nullptr;
    if (auto entry = line ? ViewerLogUtility::Convert(*line, m_characters) : std::nullopt)
        m_addLog.Set(std::move(*entry));
}

Task<> EpisodePlayerView::SetScreenModeAsync(bool isFullScreen)
{
    DestroyToken().ThrowIfCancelled();
    if (m_isFullScreenMode.Value() == isFullScreen)
        co_return;

    m_screenModeSwitch.Turn(isFullScreen);
    m_isFullScreenMode.Set(isFullScreen);
    // m_isFullScreenMode holds the mode asked for last. A call for the other mode changes it and
    // so ends this wait, and the check below then keeps the overtaken call from adapting the
    // layout.
    while (m_isFullScreenMode.Value() == isFullScreen && !m_screenModeSwitch.HasTurned())
        co_await Frame::Update(DestroyToken());

    DestroyToken().ThrowIfCancelled();
    if (m_isFullScreenMode.Value() == isFullScreen)
        AdaptToScreenMode(isFullScreen);
}

void EpisodePlayerView::AdaptToScreenMode(bool isFullScreen)
{
    m_menu->SetActive(isFullScreen);
    m_titleGroup->SetActive(isFullScreen);
    m_windowedControls->SetActive(!isFullScreen);
    m_renderTargetImage->SetActive(!isFullScreen);
    Node().ChangeHints([&](LayoutHints& hints) { hints.Weight = isFullScreen ? 1 : 0; });

    // Taking over saves the canvas scaler and replaces it, and restoring puts the saved one back.
    // This runs only once the screen has the right shape.
    if (isFullScreen)
        m_screenModeSwitch.TakeOver(UIUtility::GetRootCanvas(Node()));
    else
        m_screenModeSwitch.Restore();
    m_stageHost->SetMode(isFullScreen ? StageHost::Mode::FullScreen : StageHost::Mode::Windowed);
}

void EpisodePlayerView::Update()
{
    m_screenModeSwitch.FollowDevice();
    HoldAutoPlayUnderDialogs();
}

// Nobody sees what goes by there. The back log is different: it goes along with the episode.
void EpisodePlayerView::HoldAutoPlayUnderDialogs()
{
    // Without auto play the popup counts as none, so turning auto play off under a dialog also
    // lets the clock go on.
    auto const popup = m_autoPlay.Value() ? Service().CoveringPopup() : nullptr;
    auto const isUnderDialog = popup && popup != m_logPopup;
    // This runs at every update, so the clock is touched only when the answer has changed.
    if (std::exchange(m_isUnderDialog, isUnderDialog) != isUnderDialog)
        RunClockIfWatched();
}

void EpisodePlayerView::OnRectChanged()
{
    auto const canvas = UIUtility::GetRootCanvas(Node());
    auto const limit = canvas ? canvas->Scaler().ReferenceSize.Y : LayoutHints::unlimited;
    // The height follows from the width and the stage's aspect, rounded to a whole number. It is
    // capped at the canvas's reference height, or not at all without a canvas.
    auto const height = std::min(std::nearbyint(Node().Size().X / StageHost::aspect), limit);
    m_playerArea->ChangeHints([&](LayoutHints& hints) { hints.MinSize.Y = height; });
}

}
