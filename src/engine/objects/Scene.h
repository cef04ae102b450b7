#pragma once

#include "engine/objects/Signal.h"

#include <memory>
#include <vector>

namespace Trellis
{

class Component;
class SceneObject;

// Owns the roots, and runs the components' hooks and the layout in every frame.
class Scene final : public Object
{
public:
    Scene();

    // Grows whenever something that is shown changed: a frame with the number of the last drawn one need not be drawn.
    static uint64_t DrawingVersion();
    static void InvalidateDrawing();

    // Lays out everything that is out of date now instead of before the next drawing.
    static void LayOutNow();

private:
    friend class Component;
    friend class SceneBuilder;
    friend class SceneObject;

    using Components = std::vector<Ref<Component>>;

    static Scene& Instance();

    void EnsureCleanUp();
    void Enlist(Component&);
    void Bury(std::shared_ptr<Object>);
    void RunStarts();
    void RunUpdates();
    void RunLateUpdates();
    void FreeDestroyed();
    void DestroyAll();

    template<class Listing>
    static void RunList(Components&, Listing listing, void (Component::*hook)());

    std::vector<std::shared_ptr<SceneObject>> m_roots;
    std::vector<std::shared_ptr<Object>> m_destroyed;
    Components m_starts;
    Components m_updates;
    Components m_lateUpdates;
    Components m_snapshots; // A stack of the component lists that hooks are running over.
    int64_t m_creatingId = 0; // The component whose OnCreated is running.
    bool m_isCleanUpDue = false;
};

}
