/*
 * Runs components through the phases of a frame and holds destroyed objects until the Destroy
 * phase. Enlist puts a component that begins to run on the lists for Start, Update and LateUpdate;
 * the passes call the hooks and then drop entries that no longer belong. Shutdown repeats
 * destroying and freeing until no roots or buried objects remain.
 */
#include "engine/objects/Scene.h"

#include "engine/base/Shutdown.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Frame.h"

namespace Trellis
{

namespace
{

// Outside the singleton, because textures may report a change while the engine shuts down.
uint64_t drawingVersion = 1;

}

Scene::Scene()
{
    Frame::On(FramePhase::Update).Connect(this, [this] { RunUpdates(); });
    Frame::On(FramePhase::LateUpdate).Connect(this, [this] { RunLateUpdates(); });
    Frame::On(FramePhase::Layout)
        .Connect(this,
            [this]
            {
                RunStarts();
                LayOutNow();
            });
    Frame::On(FramePhase::Destroy).Connect(this, [this] { FreeDestroyed(); });
}

uint64_t Scene::DrawingVersion()
{
    return drawingVersion;
}

void Scene::InvalidateDrawing()
{
    ++drawingVersion;
}

void Scene::LayOutNow()
{
    auto const& roots = Instance().m_roots;
    for (size_t index = 0; index < roots.size(); ++index) // Hooks may add roots.
    {
        if (roots[index]->IsActive())
            roots[index]->LayOutNow();
    }
}

Scene& Scene::Instance()
{
    return Singleton<Scene>();
}

void Scene::EnsureCleanUp()
{
    if (!std::exchange(m_isCleanUpDue, true))
        AtShutdown(ShutdownStage::Scene, [this] { DestroyAll(); });
}

void Scene::Enlist(Component& component)
{
    auto const enlist = [&](Components& list, Component::FrameListing& listing)
    {
        // IsListed prevents a second entry when a component is disabled and enabled again before
        // the list was cleaned.
        if (listing.IsWanted && !std::exchange(listing.IsListed, true))
            list.emplace_back(&component);
    };
    enlist(m_starts, component.m_start);
    enlist(m_updates, component.m_update);
    enlist(m_lateUpdates, component.m_lateUpdate);
}

void Scene::Bury(std::shared_ptr<Object> object)
{
    m_destroyed.push_back(std::move(object));
}

template<class Listing>
void Scene::RunList(Components& list, Listing listing, void (Component::*hook)())
{
    for (size_t index = 0; index < list.size(); ++index)
    {
        auto* const component = list[index].Get();
        // A component enabled during this pass still wants its Start, so it is skipped now but
        // stays listed for the next pass.
        if (component && component->m_isRunning && !component->m_start.IsWanted)
            component->Call(hook);
    }
    std::erase_if(list,
        [listing](Ref<Component> const& entry)
        {
            auto* const component = entry.Get();
            // The assignment is intended: it clears IsListed on entries about to be erased, so
            // that Enlist can add them again later.
            return !component || !((component->*listing).IsListed = (component->*listing).IsWanted && component->m_isRunning);
        });
}

void Scene::RunStarts()
{
    for (size_t index = 0; index < m_starts.size(); ++index)
    {
        auto* const component = m_starts[index].Get();
        if (!component)
            continue;
        // One that was disabled before its turn still wants Start and loses its listing, so
        // enabling it again enlists it. A running one is marked as done before the hook is called.
        component->m_start = {.IsWanted = !component->m_isRunning};
        if (component->m_isRunning)
            component->Call(&Component::Start);
    }
    m_starts.clear();
}

void Scene::RunUpdates()
{
    RunStarts();
    RunList(m_updates, &Component::m_update, &Component::Update);
}

void Scene::RunLateUpdates()
{
    RunStarts();
    RunList(m_lateUpdates, &Component::m_lateUpdate, &Component::LateUpdate);
}

void Scene::FreeDestroyed()
{
    while (!m_destroyed.empty())
    {
        // Its destructor may destroy further objects.
        auto const object = std::move(m_destroyed.back());
        // The slot goes before the object, which is released at the end of the round, so a
        // destructor that leads to Bury finds the vector intact.
        m_destroyed.pop_back();
    }
}

void Scene::DestroyAll()
{
    while (!m_roots.empty() || !m_destroyed.empty())
    {
        if (!m_roots.empty())
            m_roots.back()->Destroy();
        FreeDestroyed();
    }
    m_isCleanUpDue = false;
}

}
