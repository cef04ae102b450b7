#pragma once

#include "engine/tasks/TaskSource.h"
#include "player/script/SimpleEpisodeScriptProvider.h"
#include "player/stage/StageRegistries.h"
#include "ui/UIBase.h"

namespace Plumvine::Episode
{
class Engine;
class TimeProvider;
}

namespace Plumvine::Workshop
{

struct SimpleEpisodePlayerViewParameter
{
    Episode::StageRegistries Registries;
};

UI_VIEW(SimpleEpisodePlayerView, SimpleEpisodePlayerViewParameter, "Screens/WorkShop/Pickers/SimpleEpisodePlayerView");

// A stage without controls, for short examples.
class SimpleEpisodePlayerView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Waits for the stage, and ends with the script or the next request. It never fails.
    Task<> Play(Episode::IEpisodeScriptProvider, CancellationToken = {});

private:
    void OnDestroyed() override;
    Task<> SetupEngineAsync(Episode::StageRegistries);
    void DestroyEngine();

    Ref<SceneObject> m_loading;
    Owned<Episode::TimeProvider> m_timeProvider;
    Ref<SceneObject> m_stage; // A root of the scene, so it does not go with the view by itself.
    TaskSource<Ref<Episode::Engine>> m_engine;
    CancellationTokenSource m_playing;

    TRELLIS_DESCRIBE(SimpleEpisodePlayerView, m_loading)
};

}
