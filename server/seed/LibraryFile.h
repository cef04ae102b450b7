#pragma once

#include "core/Namespaces.h"
#include "engine/format/DateTime.h"
#include "engine/json/Json.h"
#include "engine/storage/Paths.h"

namespace Plumvine::Server
{

Path LibraryFolder();
Json ReadLibraryFile(Path const& name);

// Members whose names end in "At" hold a distance from now, such as "-3d", "-5h" or "18d": they become times.
Json ReadLibraryFile(Path const& name, DateTimeOffset now);

}
