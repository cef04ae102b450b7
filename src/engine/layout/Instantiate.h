#pragma once

#include "engine/objects/SceneObject.h"

#include <stdexcept>
#include <string_view>

// A layout is named by its path under resources/ without ".xml". docs/layouts.md tells how to write one.
namespace Trellis
{

// "Screens/Login.xml:12: <Text> no enclosing component has a member m_leter"
class LayoutError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

bool LayoutExists(std::string_view path);

// Gives a path a layout that is no file, or a new one, until the engine shuts down.
void DefineLayout(std::string_view path, std::string_view xml);

// Builds the layout as the last child of the parent, or as a root; binds it, lays it out and runs the created hooks. After a LayoutError
// nothing of it is left. The result is empty when a hook destroyed the object.
Ref<SceneObject> Instantiate(std::string_view path, SceneObject* parent = nullptr);

// A copy of a subtree as the last child of the parent, active if the original is. It has the present placement and the present values
// of described members; references into the subtree lead into the copy, all other members start afresh. What a created hook made is made
// by that hook again, and components without TRELLIS_COMPONENT are left out.
Ref<SceneObject> Duplicate(SceneObject const& original, SceneObject* parent);
Ref<SceneObject> Duplicate(SceneObject const& original);

// Sets what the attribute would set in a layout, placement aside. False when nothing takes it; a bad value throws.
bool ApplyAttribute(SceneObject&, std::string_view name, std::string_view text);

namespace Detail
{
[[noreturn]] void RejectRoot(std::string_view path, SceneObject& root);
}

// The component T of the layout's root.
template<class T>
Ref<T> Instantiate(std::string_view path, SceneObject* parent = nullptr)
{
    auto const root = Instantiate(path, parent);
    auto component = root->Find<T>();
    if (!component)
        Detail::RejectRoot(path, *root);
    return component;
}

template<std::derived_from<Component> T>
Ref<T> Duplicate(T const& original, SceneObject* parent)
{
    return Duplicate(original.Node(), parent)->template Find<T>();
}

template<std::derived_from<Component> T>
Ref<T> Duplicate(T const& original)
{
    return Duplicate(original, original.Node().Parent());
}

}
