#include "player/stage/StageTemplate.h"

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
    atlas.Path += "_Atlas";
    m_atlasLoader = SingleResourceLoader<SpriteAtlas>::Create(engine, atlas);
}

Task<Ref<SceneObject>> StageTemplate::BuildAsync(Ref<SceneObject> parent)
{
    auto const objectTemplate = co_await m_resourceLoader->LoadAsync();
    auto const atlas = objectTemplate ? co_await m_atlasLoader->LoadAsync() : nullptr;
    if (IsDestroyed())
        throw OperationCanceled();
    if (!objectTemplate)
        co_return nullptr;

    auto const instance = objectTemplate->Instantiate(&*parent);
    AtlasImage::BindAll(*instance, atlas ? *atlas : SpriteAtlas());
    co_return instance;
}

bool StageTemplate::IsComplete() const
{
    return m_resourceLoader->Get() && m_atlasLoader->Get();
}

void StageTemplate::OnRetired()
{
    m_resourceLoader->Retire();
    m_atlasLoader->Retire();
}

}
