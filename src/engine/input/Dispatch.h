#pragma once

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>
#include <vector>

// How events find their handlers.
namespace Trellis::Dispatch
{

// Whether an enabled component of the object is a Handler that passes the test.
template<class Handler, class Test>
bool Has(SceneObject const& object, Test test)
{
    return std::ranges::any_of(object.Components(),
        [&](auto const& component)
        {
            auto const* const handler = dynamic_cast<Handler const*>(component.get());
            return handler && component->IsEnabled() && test(*handler);
        });
}

template<class Handler>
bool Has(SceneObject const& object)
{
    return Has<Handler>(object, [](Handler const&) { return true; });
}

// False when the object or one of its ancestors lets touches pass.
inline bool TakesTouches(SceneObject const& target)
{
    for (auto const* object = &target; object; object = object->Parent())
    {
        if (!object->ReceivesInput())
            return false;
    }
    return true;
}

// The object itself or its nearest ancestor that has such a handler.
template<class Handler, class... Test>
SceneObject* Nearest(SceneObject* object, Test... test)
{
    while (object && !Has<Handler>(*object, test...))
        object = object->Parent();
    return object;
}

// An error in a handler is logged here, so that it cannot leave a press half ended.
template<class Handler, class Call>
void Send(Ref<SceneObject> const& object, Call call)
{
    if (!object)
        return;
    std::vector const components(object->Components().begin(), object->Components().end());
    for (auto const& component : components)
    {
        auto* const handler = dynamic_cast<Handler*>(component.get());
        if (!handler || component->IsDestroyed() || !component->IsActiveAndEnabled())
            continue;
        try
        {
            call(*handler);
        }
        catch (OperationCanceled const&)
        {
            continue;
        }
        catch (std::exception const& error)
        {
            Log::Error("Handling input failed: {}", error.what());
        }
    }
}

}
