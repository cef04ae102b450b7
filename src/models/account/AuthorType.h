#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

#include <string>

namespace Plumvine
{

TRELLIS_ENUM(AuthorType, int, Normal = 1, Pro, Publisher);

// A grade that this version does not know counts as the lowest.
inline AuthorType OrNormal(AuthorType type)
{
    return IsDefined(type) ? type : AuthorType::Normal;
}

std::string GetLocalKey(AuthorType);
std::string GetName(AuthorType);

}
