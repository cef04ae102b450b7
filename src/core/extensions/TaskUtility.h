#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

namespace Corvelle
{

namespace TaskUtility
{

// Runs the action at the end of this frame, when the layout is final. The task always succeeds; a failure of the action is logged.
Task<> OnAsync(Callback<> action, CancellationToken = {});

// Succeeds however the task ends; a failure is logged.
Task<> Quietly(Task<>);

}

}
