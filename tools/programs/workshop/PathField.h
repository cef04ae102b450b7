#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/objects/Object.h"

namespace Plumvine::Workshop
{

// Where a file's path is typed. Null while the app asks for no file.
Ref<InputField> PathField();

}
