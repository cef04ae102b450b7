#pragma once

#include "core/Namespaces.h"
#include "engine/tasks/Task.h"

namespace Plumvine::Screens
{

// Gives an account without notification settings the default ones, then tells the server the device's push token, if it has one.
Task<> SetupNotificationSettings(CancellationToken);

}
