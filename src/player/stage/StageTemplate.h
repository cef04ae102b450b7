#pragma once

#include "core/Namespaces.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Task.h"
#include "player/TypeName.h"
#include "player/loading/ResourceRegistry.h"

namespace Trellis
{
class ObjectTemplate;
class SpriteAtlas;
}

namespace Plumvine::Episode
{

class Engine;
template<class>
class SingleResourceLoader;

// The look of a printer or a title cover: an object template, and the atlas at its path followed by "_Atlas". Dropping it unloads both.
class StageTemplate final : public Object
{
public:
    // Throws InvalidOperation for a registry that is not of one path.
    StageTemplate(Engine const&, IResourceRegistry const&);

    // Gives the component at the root. Throws AssetError when the template or its atlas did not come.
    template<class Root>
    Task<Ref<Root>> InstantiateAsync(Ref<SceneObject> parent)
    {
        auto const instance = co_await BuildAsync(std::move(parent));
        if (auto const root = instance->template Find<Root>())
            co_return root;
        throw InvalidOperation(instance->Name() + " has no " + std::string(SimpleNameOf(typeid(Root))) + " at its root");
    }

private:
    void OnRetired() override;

    Task<Ref<SceneObject>> BuildAsync(Ref<SceneObject> parent);

    std::string m_path;
    Owned<SingleResourceLoader<ObjectTemplate>> m_resourceLoader;
    Owned<SingleResourceLoader<SpriteAtlas>> m_atlasLoader;
};

}
