/*
 * Adds two colour planes to the registry's backgrounds and returns the stage to the black one on
 * Rewind. Both planes come from ShowPlaneAsync, and the sign of their id decides which root they
 * hang from. SetupAsync must have finished before Rewind, which uses the default background
 * without a null check.
 */
#include "player/stage/BackgroundManager.h"

#include "player/stage/ColorBackground.h"

namespace Plumvine::Episode
{

BackgroundManager::BackgroundManager(IBackgroundRegistry registry, Ref<SceneObject> root, Ref<SceneObject> transitionRoot)
    : StageManager(std::move(registry), std::move(root))
    , m_transitionRoot(std::move(transitionRoot))
{
}

Task<> BackgroundManager::SetupAsync(Ref<Engine> engine)
{
    co_await StageManager::SetupAsync(std::move(engine));
    m_current = co_await ShowPlaneAsync(defaultId, "Default", Color::Black());
    Publish(m_current);
    // Clear, so the layer can be visible from the start and still cover nothing. Unlike the black
    // plane it is not published here.
    m_transitionLayer = (co_await ShowPlaneAsync(transitionId, "Transition", Color::Clear())).As<ITransition>();
}

void BackgroundManager::Rewind()
{
    m_current = Default();
    for (auto const& background : All())
    {
        // Hidden backgrounds are reset too, so none comes back dimmed.
        Run(background->SetDimmedColor(1));
        Run(background->ChangeVisibilityAsync(background == m_current, {}));
    }
    if (auto* const feature = m_current->GetFeature<IBackgroundEffectFeature>())
        Run(feature->SetEffectAsync(nullptr, {}));
}

Ref<SceneObject> BackgroundManager::ParentFor(BackgroundMetadata const& metadata) const
{
    // Id -1, the transition layer, goes under the transition root; the black plane with id 0 takes
    // the usual way.
    return metadata.Id < 0 ? m_transitionRoot : StageManager::ParentFor(metadata);
}

Task<Ref<IBackground>> BackgroundManager::ShowPlaneAsync(int64_t id, std::string name, Color colour)
{
    auto const metadata = std::make_shared<BackgroundMetadata>(id, std::move(name), ClassOf<ColorBackground>());
    metadata->ColorTrait = ColorBackgroundTrait{colour};
    auto const plane = co_await CreateAsync(metadata);
    co_await plane->ChangeVisibilityAsync(true, {});
    co_return plane;
}

}
