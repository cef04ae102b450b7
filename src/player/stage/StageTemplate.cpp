/*
 * Builds a scene object from a template and binds its images to a sprite atlas. The constructor
 * prepares a loader for each; BuildAsync loads the template, then the atlas, and creates the
 * object once it has both.
 */
#include "player/stage/StageTemplate.h"

#include "engine/assets/AssetError.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/drawing/AtlasImage.h"
#include "engine/drawing/SpriteAtlas.h"
#include "player/loading/ResourceLoader.h"

namespace Plumvine::Episode
{

StageTemplate::StageTemplate(Engine const& engine, IResourceRegistry const& registry)
    : m_resourceLoader(SingleResourceLoader<ObjectTemplate>::Create(engine, registry))
{
    auto atlas = std::get<SingleResourceRegistry>(registry);
    m_path = atlas.Path;
    // A template at "UI/box" has its atlas at "UI/box_Atlas"; m_path keeps the name without the
    // suffix for the error messages.
    atlas.Path += "_Atlas";
    m_atlasLoader = SingleResourceLoader<SpriteAtlas>::Create(engine, atlas);
}

Task<Ref<SceneObject>> StageTemplate::BuildAsync(Ref<SceneObject> parent)
{
    auto const objectTemplate = co_await m_resourceLoader->LoadAsync();
    auto const atlas = objectTemplate ? co_await m_atlasLoader->LoadAsync() : nullptr;
    // Tested before the assets, so that an object destroyed during a load reports a cancellation
    // and not a missing asset.
    if (IsDestroyed())
        throw OperationCanceled();
    // Without a template the atlas is null too, so one test covers both cases.
    if (!atlas)
        throw AssetError(objectTemplate ? m_path + " has no atlas" : "there is no template " + m_path);

    auto const instance = objectTemplate->Instantiate(&*parent);
    AtlasImage::BindAll(*instance, *atlas);
    co_return instance;
}

void StageTemplate::OnRetired()
{
    m_resourceLoader->Retire();
    m_atlasLoader->Retire();
}

}
