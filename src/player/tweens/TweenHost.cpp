/*
 * Finds the start values and factories below a host and runs them as one play. A host has one
 * cancellation source, so starting a play ends the one before it. Members look up their targets by
 * name through the nearest host above them.
 */
#include "player/tweens/TweenHost.h"

#include "engine/base/Log.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Combinators.h"
#include "player/tweens/InitValues.h"
#include "player/tweens/TweenFactories.h"

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(TweenHostMember);

namespace
{

// Searches depth first, the node before its children, so the first in that order wins when a name
// repeats.
SceneObject* FindByName(SceneObject& node, std::string_view name)
{
    if (node.Name() == name)
        return &node;
    for (auto const& child : node.Children())
    {
        if (auto* const found = FindByName(*child, name))
            return found;
    }
    return nullptr;
}

}

CancellationToken TweenHost::RestartTweens(CancellationToken const& token)
{
    // The play ends when the caller cancels or when the host is destroyed, whichever comes first.
    return m_cancellationTokenSource.Restart(CancellationToken::Linked(token, DestroyToken()));
}

void TweenHost::ApplyInitValues()
{
    for (auto const& value : Node().FindAllDown<InitValue>())
        value->SetValue();
}

Task<> TweenHost::CreateTweens(CancellationToken const& token)
{
    std::vector<Task<>> tweens;
    for (auto const& factory : Node().FindAllDown<ITweenFactory>())
        tweens.push_back(factory->Create(token));
    return WhenAll(std::move(tweens));
}

void TweenHostMember::OnCreated()
{
    // Reports a wrong name as soon as the member is created, since a play skips a missing target
    // silently.
    if (!Target())
        Log::Error("<{}> names the target \"{}\", which is no part of its animation", Node().Name(), m_target);
}

Ref<SceneObject> TweenHostMember::Part(std::string_view name) const
{
    auto const host = Node().FindUp<TweenHost>();
    return host ? FindByName(host->Node(), name) : nullptr;
}

}
