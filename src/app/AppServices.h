#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"

#include <vector>

namespace Plumvine
{

// Builds the repositories, the image providers and the services, and registers what screens use with App. It needs the server
// configuration, the asset manager and the tables there. The caller keeps the repositories that it gets back for as long as the app runs.
[[nodiscard]] std::vector<Owned<Object>> RegisterAppServices();

}
