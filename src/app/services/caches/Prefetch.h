#pragma once

#include "core/Namespaces.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"

namespace Plumvine::Services
{

// The outcome of work that fills a cache ahead of its use. An exception is logged and counts as a failure. A cancellation does not, since
// what is missing is fetched when it is read.
Task<Result<Unit>> Prefetch(Task<bool> fill);

}
