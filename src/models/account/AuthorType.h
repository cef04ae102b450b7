#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

#include <string>

namespace Plumvine
{

TRELLIS_ENUM(AuthorType, int, Normal = 1, Pro, Publisher);

std::string GetLocalKey(AuthorType);
std::string GetName(AuthorType);

}
