#pragma once

#include "core/Optional.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

#include <string>

namespace Corvelle
{

namespace Permission
{

// Asks the user unless the permission is held already. Without onDenied, a refusal opens the app's page in the system settings.
Task<> Request(std::string permission, Callback<> onGranted, Optional<Callback<>> onDenied = std::nullopt);

void OpenAppSetting();

}

}
