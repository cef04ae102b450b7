/*
 * Takes a component through creation, running and its end. The flags for being created and running
 * are set before their hooks are called, so a hook that calls back in does not trigger itself
 * again. Call keeps what a hook throws away from the callers.
 */
#include "engine/objects/Component.h"

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/SceneObject.h"

namespace Trellis
{

SceneObject& Component::Node() const
{
    if (!m_node)
        throw ObjectDestroyed();
    return *m_node;
}

void Component::SetEnabled(bool isEnabled)
{
    if (std::exchange(m_isEnabled, isEnabled) == isEnabled || !m_node || IsDestroyed())
        return;
    m_node->InvalidateLayout();
    EnableOrDisableIfDue();
}

bool Component::IsActiveAndEnabled() const
{
    return m_isEnabled && m_node && !IsDestroyed() && m_node->IsActiveInHierarchy();
}

void Component::Destroy()
{
    if (IsDestroyed())
        return;
    auto& node = Node();
    // Keeps the component alive, as the erase below may drop its last other owner.
    Scene::Instance().Bury(shared_from_this());
    std::erase_if(node.m_components, [this](auto const& component) { return component.get() == this; });
    node.InvalidateLayout();
    MarkRetired();
    CancelDestroyToken();
    // The retired mark makes IsActiveAndEnabled false, so a running component gets OnDisabled
    // before OnDestroyed. m_node is cleared only afterwards, since both hooks may still use
    // Node().
    End();
    m_node = nullptr;
}

void Component::Update()
{
    // Getting here means that nothing overrides the hook, so the scene drops the component from
    // its list after the pass.
    m_update.IsWanted = false;
}

void Component::LateUpdate()
{
    m_lateUpdate.IsWanted = false;
}

void Component::Call(void (Component::*hook)())
{
    try
    {
        (this->*hook)();
    }
    catch (OperationCanceled const&)
    {
        return;
    }
    catch (...)
    {
        Log::Error("A component of {} failed: {}", m_node ? m_node->Name() : "a destroyed object", MessageOf(std::current_exception()));
    }
}

void Component::CallIfCreated(void (Component::*hook)())
{
    if (m_isCreated && !IsDestroyed())
        Call(hook);
}

void Component::CreateIfDue()
{
    if (m_isCreated || !m_node->IsActiveInHierarchy())
        return;
    m_isCreated = true;
    // OnCreated runs with a default id; the outer one is put back for a creation that is still
    // under way.
    auto& creatingId = Scene::Instance().m_creatingId;
    auto const outer = std::exchange(creatingId, InstanceId());
    Call(&Component::OnCreated);
    creatingId = outer;
}

void Component::EnableOrDisableIfDue()
{
    auto const shouldRun = m_isCreated && IsActiveAndEnabled();
    if (std::exchange(m_isRunning, shouldRun) == shouldRun)
        return;
    if (shouldRun)
        Scene::Instance().Enlist(*this);
    Call(shouldRun ? &Component::OnEnabled : &Component::OnDisabled);
}

void Component::End()
{
    EnableOrDisableIfDue();
    Call(&Component::OnDestroyed);
}

}
