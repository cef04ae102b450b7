#pragma once

#include "engine/objects/SceneObject.h"

#include <unordered_map>

namespace Trellis
{

// Puts a subtree together while its hooks are held back, for layouts and clones.
class SceneBuilder
{
public:
    // Nothing happens when the object has such a component; one of a base class gives way to it.
    static void AttachOnce(SceneObject&, std::string_view className);
    static void AttachCompanions(SceneObject&);

    static void SetActive(SceneObject&, bool);

    // Lays out the subtree and runs its hooks.
    static void Finish(SceneObject&);

    static Ref<SceneObject> Clone(SceneObject const& original, SceneObject* parent);

private:
    // From the instance id of each original to its copy.
    using Copies = std::unordered_map<int64_t, Object*>;

    static void NoteOriginals(SceneObject const&, Copies&);
    static SceneObject& CopyTree(SceneObject const& original, SceneObject* parent, Copies&);
    static void CopyMembers(SceneObject const& original, Copies const&);
};

}
