#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "player/commands/Command.h"

namespace Plumvine::Episode
{

class EpisodeLastSceneView;

// The last step of an episode. It holds the end scene until the reader taps or, in auto play, until its countdown has run out.
class EpisodeLastSceneCommand final : public Command, public IPreloadable, public ISetActiveCommand
{
public:
    static constexpr float MAX_COUNT_SECOND = 3;

    EpisodeLastSceneCommand(Ref<Engine>, ReadOnlyProperty<bool> autoPlayProperty, ReadOnlyProperty<bool> fullscreenProperty);

    // Empty until the first run has begun, which is just after the script player has announced the command.
    Ref<EpisodeLastSceneView> const& SceneView() const { return m_sceneView; }

    // The share of the countdown that has passed. It starts from 0 with every run, and each time auto play is switched on.
    ReadOnlyProperty<float> ElapsedTimeRate() const { return m_elapsedTimeRate; }

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;
    Task<bool> LoadResourceAsync() override;
    void SetActiveCommand(bool isActive) override;

private:
    void OnRetired() override;

    void OnAutoPlay(bool isOn);
    Task<> CountDownAsync(CancellationToken);

    Ref<Engine> m_engine;
    ReadOnlyProperty<bool> m_autoPlayProperty;
    ReadOnlyProperty<bool> m_fullscreenProperty;
    ReactiveProperty<float> m_elapsedTimeRate;
    CancellationTokenSource m_countdown;
    Ref<EpisodeLastSceneView> m_sceneView;
};

}
