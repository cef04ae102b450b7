#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"

namespace Plumvine::Episode
{

class Engine;

// The engine sets its services up one after another, and tears them down in the reverse order.
class IEngineService
{
public:
    virtual Task<> SetupAsync(Ref<Engine>) { return Task<>::Completed(); }
    virtual void Teardown() {}

protected:
    ~IEngineService() = default;
};

}
