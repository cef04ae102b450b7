#pragma once

#include "player/stage/IBackground.h"
#include "player/stage/StageManager.h"

namespace Plumvine::Episode
{

// Beside those of the registry it has two backgrounds of its own: the black one with id 0, which shows until the script names another,
// and the layer that fades cover the stage with.
class BackgroundManager final : public StageManager<IBackground>
{
public:
    BackgroundManager(IBackgroundRegistry, Ref<SceneObject> root, Ref<SceneObject> transitionRoot);

    Task<> SetupAsync(Ref<Engine>) override;

    Ref<IBackground> Default() const { return Get(defaultId); }
    Ref<IBackground> Current() const { return m_current; }
    void SetCurrent(Ref<IBackground> background) { m_current = std::move(background); }
    Ref<ITransition> TransitionLayer() const { return m_transitionLayer; }

    // As before the first line: the black one shows, and none is dimmed.
    void Rewind();

private:
    static constexpr int64_t defaultId = 0;
    static constexpr int64_t transitionId = -1;

    Ref<SceneObject> ParentFor(BackgroundMetadata const&) const override;
    Task<Ref<IBackground>> ShowPlaneAsync(int64_t id, std::string name, Color);

    Ref<SceneObject> m_transitionRoot;
    Ref<IBackground> m_current;
    Ref<ITransition> m_transitionLayer;
};

using IBackgroundManager = BackgroundManager;

}
