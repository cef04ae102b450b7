#pragma once

#include "core/Namespaces.h"
#include "engine/objects/SceneObject.h"

#include <concepts>
#include <typeinfo>

namespace Plumvine::Episode
{

// A stage object with what keeps it alive: its scene object if it is a component, else its owner.
template<class Item>
struct StageInstance
{
    Ref<Item> Target;
    Ref<SceneObject> Node;
    Owned<Object> Owner;
};

// The class that stages an entry, as a value; ClassOf<T>() converts to it for every kind that T implements.
template<class Item>
struct StageClass
{
    std::type_info const* Type = nullptr;
    StageInstance<Item> (*Create)(SceneObject* parent) = nullptr;
};

template<class T>
struct ClassOf
{
    template<class Item>
        requires std::derived_from<T, Item>
    operator StageClass<Item>() const
    {
        return {&typeid(T), &Create<Item>};
    }

private:
    template<class Item>
    static StageInstance<Item> Create(SceneObject* parent)
    {
        if constexpr (std::derived_from<T, Component>)
        {
            auto const node = SceneObject::Create({}, parent);
            node->SetAnchors({0, 0}, {1, 1});
            return {.Target = node->Add<T>(), .Node = node};
        }
        else
        {
            auto object = Make<T>();
            return {.Target = object, .Owner = std::move(object)};
        }
    }
};

}
