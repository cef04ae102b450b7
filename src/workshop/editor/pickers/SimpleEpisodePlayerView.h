#pragma once

#include "engine/tasks/TaskSource.h"
#include "player/script/SimpleEpisodeScriptProvider.h"
#include "player/stage/StageRegistries.h"
#include "ui/UIBase.h"

namespace Plumvine::Episode
{
class StageHost;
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

    Ref<SceneObject> m_loading;
    Owned<Episode::StageHost> m_stageHost;
    TaskSource<> m_isReady;
    CancellationTokenSource m_playing;

    TRELLIS_DESCRIBE(SimpleEpisodePlayerView, m_loading)
};

}
