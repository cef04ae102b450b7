#pragma once

#include "player/IEngineService.h"

#include <string_view>

namespace Trellis
{
class SceneObject;
}

namespace Plumvine::Episode
{

class EpisodeLastSceneView;

// Builds the view of the end scene when an episode first needs it, and keeps it until the engine's teardown.
class EpisodeLastCommandManager final : public Object, public IEngineService
{
public:
    static constexpr std::string_view layoutPath = "Screens/Viewer/EpisodeLastSceneView";

    explicit EpisodeLastCommandManager(Ref<SceneObject> rootTransform)
        : m_rootTransform(std::move(rootTransform))
    {
    }

    // Empty until it is loaded.
    Ref<EpisodeLastSceneView> const& Get() const { return m_view; }

    // The view starts hidden. Empty, with a line in the log, when its layout is missing.
    Ref<EpisodeLastSceneView> Load();

    void Teardown() override;

private:
    Ref<SceneObject> m_rootTransform;
    Ref<EpisodeLastSceneView> m_view;
};

using IEpisodeLastSceneManager = EpisodeLastCommandManager;

}
