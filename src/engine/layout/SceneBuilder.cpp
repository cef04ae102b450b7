/*
 * Attaches components by class name and clones whole subtrees, with the hooks left to Finish. A
 * clone takes three walks over the original: NoteOriginals enters each id with a null copy,
 * CopyTree makes the objects and fills in the copies, and CopyMembers then carries the values and
 * references over. The Copies map ties them together: an absent id lies outside the original, and
 * a null one lies inside but has no copy. The walks must keep this order, as each reads what the
 * one before has entered.
 */
#include "engine/layout/SceneBuilder.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/MemberAccess.h"

#include <fmt/format.h>

namespace Trellis
{

void SceneBuilder::AttachOnce(SceneObject& object, std::string_view className)
{
    auto const* const type = ComponentClass::Named(className);
    if (!type)
        throw InvalidOperation(fmt::format("there is no component {}", className));
    auto& components = object.m_components;
    if (std::ranges::any_of(components, [&](auto const& component) { return type->m_cast(*component); }))
        return;

    object.Attach(type->Create());
    // A component that is already created stays, even if it is of a base class. The new component
    // is expected last in the list, which is why the search stops one short of the end.
    auto const isOfBaseClass = [&](auto const& component)
    {
        auto const* const base = ComponentClass::Of(*component);
        return !component->m_isCreated && base && base->m_cast(*components.back());
    };
    // The new component takes over the slot of the base, so the others keep their order.
    if (auto const base = std::find_if(components.begin(), components.end() - 1, isOfBaseClass); base != components.end() - 1)
    {
        *base = std::move(components.back());
        components.pop_back();
    }
}

void SceneBuilder::AttachCompanions(SceneObject& object)
{
    // AttachOnce changes the list during the loop, so it goes by index and asks for the size anew.
    // Components added at the end are reached in their turn and bring companions of their own.
    for (size_t index = 0; index < object.m_components.size(); ++index)
    {
        for (auto const* const type : ComponentClass::Lineage(*object.m_components[index]))
        {
            for (auto const name : SplitWords(type->m_options.Brings))
                AttachOnce(object, name);
        }
    }
}

void SceneBuilder::SetActive(SceneObject& object, bool isActive)
{
    object.m_isActive = isActive;
    object.RefreshActivity();
}

void SceneBuilder::Finish(SceneObject& object)
{
    // The layout comes first, so that hooks find sizes and positions in place.
    object.LayOutNow();
    object.RunDueHooks();
}

Ref<SceneObject> SceneBuilder::Clone(SceneObject const& original, SceneObject* parent)
{
    // The copy is put under its parent before the children of the original are walked, so it would
    // be met there and copied in turn.
    if (parent && parent->IsWithin(original))
        throw InvalidOperation("a copy cannot become a part of its original");
    Copies copies;
    NoteOriginals(original, copies);
    Ref<SceneObject> const copy = &CopyTree(original, parent, copies);
    // A reference may lead to an object further on in the tree, so members wait until the whole
    // tree is made.
    CopyMembers(original, copies);
    Finish(*copy);
    return copy;
}

void SceneBuilder::NoteOriginals(SceneObject const& object, Copies& copies)
{
    copies[object.InstanceId()] = nullptr;
    for (auto const& component : object.m_components)
        copies[component->InstanceId()] = nullptr;
    for (auto const& child : object.m_children)
        NoteOriginals(*child, copies);
}

SceneObject& SceneBuilder::CopyTree(SceneObject const& original, SceneObject* parent, Copies& copies)
{
    auto& copy = *SceneObject::Create(original.m_name, parent);
    copies[original.InstanceId()] = &copy;
    copy.CopySettingsOf(original);

    for (auto const& component : original.m_components)
    {
        auto const* const type = ComponentClass::Of(*component);
        // What something within the original has made is left out, as are components that cannot
        // be created by class. Their ids stay null in the map.
        if (!type || !type->m_create || copies.contains(component->m_makerId))
            continue;
        auto const twin = type->Create();
        twin->m_isEnabled = component->m_isEnabled;
        copies[component->InstanceId()] = twin.get();
        copy.Attach(twin);
    }
    for (auto const& child : original.m_children)
    {
        if (!copies.contains(child->m_makerId))
            CopyTree(*child, &copy, copies);
    }
    return copy;
}

void SceneBuilder::CopyMembers(SceneObject const& original, Copies const& copies)
{
    MemberAccess::Counterpart const counterpart = [&](Object* object)
    {
        // A reference to an object outside the original is shared by the copy. One to an object
        // left out becomes null here, and CopyTo then does not assign it.
        auto const found = copies.find(object->InstanceId());
        return found == copies.end() ? object : found->second;
    };
    for (auto const& component : original.m_components)
    {
        auto* const twin = static_cast<Component*>(counterpart(component.get()));
        if (!twin)
            continue;
        MemberAccess(*component).CopyTo(MemberAccess(*twin), counterpart);
    }
    for (auto const& child : original.m_children)
        CopyMembers(*child, copies);
}

}
