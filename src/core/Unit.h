#pragma once

#include "core/Namespaces.h"

namespace Corvelle
{

// The value of something that has none to give.
struct Unit
{
    bool operator==(Unit const&) const = default;
};

}
