/*
 * Runs the end scene as a command. LoadResourceAsync has the manager build the view, and
 * ExecuteAsync only picks up what is there, so without that load the command ends at once. The
 * elapsed rate links the parts: CountDownAsync writes it frame by frame, the view draws it, and
 * ExecuteAsync waits for it to reach 1 or for its token to be cancelled.
 */
#include "player/ending/EpisodeLastSceneCommand.h"

#include "engine/base/Guards.h"
#include "engine/tasks/Frame.h"
#include "player/Engine.h"
#include "player/clocks/TimeProvider.h"
#include "player/commands/HideAllCommands.h"
#include "player/ending/EpisodeLastCommandManager.h"
#include "player/ending/EpisodeLastSceneView.h"

namespace Plumvine::Episode
{

namespace
{

// Lets whoever watches the rate tell a countdown that has just begun from one that stands at 0.
constexpr float headStart = 0.001f;

}

EpisodeLastSceneCommand::EpisodeLastSceneCommand(
    Ref<Engine> engine, ReadOnlyProperty<bool> autoPlayProperty, ReadOnlyProperty<bool> fullscreenProperty)
    : m_engine(std::move(engine))
    , m_autoPlayProperty(std::move(autoPlayProperty))
    , m_fullscreenProperty(std::move(fullscreenProperty))
{
}

Task<> EpisodeLastSceneCommand::ExecuteAsync(CancellationToken token, bool)
{
    if (token.IsCancelled())
        co_return;
    // Setup runs once for each command; later runs reuse the view and its subscriptions.
    if (!m_sceneView)
    {
        m_sceneView = m_engine->GetService<IEpisodeLastSceneManager>()->Get();
        if (!m_sceneView)
            co_return;
        m_sceneView->Setup(*this, m_fullscreenProperty, m_autoPlayProperty);
    }
    m_sceneView->SetCanvasView(true);
    // A rate of 1 left from an earlier run would end the wait below at once.
    m_elapsedTimeRate.Set(0);

    // The last line would show through, in the midst of the scene's own texts.
    co_await HideAllTextPrintersCommand::HideAsync(*m_engine, token);

    auto subscription = m_autoPlayProperty.Subscribe(this, [this](bool isOn) { OnAutoPlay(isOn); });
    // Runs on every way out, exceptions included, so that no countdown goes on writing the rate
    // once the command has ended.
    Finally const stopCounting(
        [&]
        {
            subscription.Disconnect();
            m_countdown.Cancel();
        });
    // The caller's token is tested inside the condition, so its cancellation is a normal end of
    // the wait. Only the command's own destroy token is handed to the wait itself.
    co_await WaitUntil([&] { return token.IsCancelled() || m_elapsedTimeRate.Value() >= 1; }, DestroyToken());
}

Task<bool> EpisodeLastSceneCommand::LoadResourceAsync()
{
    co_return static_cast<bool>(m_engine->GetService<IEpisodeLastSceneManager>()->Load());
}

void EpisodeLastSceneCommand::SetActiveCommand(bool isActive)
{
    m_countdown.Cancel();
    if (m_sceneView)
        m_sceneView->SetCanvasView(isActive);
}

// The view outlives the command, and must not cover the next playback on this stage.
void EpisodeLastSceneCommand::OnRetired()
{
    SetActiveCommand(false);
    m_elapsedTimeRate.Dispose();
}

void EpisodeLastSceneCommand::OnAutoPlay(bool isOn)
{
    // Called for off as well, since that is what stops a running countdown. The rate then stays
    // where it stood.
    auto const token = m_countdown.Restart();
    if (isOn)
        Run(CountDownAsync(token));
}

Task<> EpisodeLastSceneCommand::CountDownAsync(CancellationToken token)
{
    auto const clock = m_engine->DefaultClock();
    for (auto elapsed = headStart;; elapsed += clock->DeltaTime())
    {
        // Set before the limit is tested, so that the wait gets to see the end. With a limit of 3,
        // 1.5 seconds give 0.5, and a last frame at 3.02 gives about 1.007, slightly above 1.
        m_elapsedTimeRate.Set(elapsed / MAX_COUNT_SECOND);
        if (elapsed > MAX_COUNT_SECOND)
            co_return;
        co_await Frame::Update(token);
    }
}

}
