#pragma once

#include "core/Namespaces.h"
#include "engine/objects/SceneObject.h"

// All of these accept a missing or destroyed object.
namespace Corvelle
{

// An empty path leads to the object itself.
inline Ref<SceneObject> GetSceneObjectAtPath(Ref<SceneObject> const& node, std::string_view path)
{
    return !node || path.empty() ? node : node->Child(path);
}

template<class T>
Ref<T> GetComponentAtPath(Ref<SceneObject> const& node, std::string_view path)
{
    auto const found = GetSceneObjectAtPath(node, path);
    return found ? found->Find<T>() : nullptr;
}

// Adds the component when the object has none.
template<class T>
Ref<T> SafeGetComponent(Ref<SceneObject> const& node)
{
    return node ? node->GetOrAdd<T>() : nullptr;
}

inline void SafeDestroy(Ref<SceneObject> const& node)
{
    if (node)
        node->Destroy();
}

// Destroys the whole object of the component.
inline void SafeDestroy(Ref<Component> const& component)
{
    if (component)
        component->Node().Destroy();
}

}
