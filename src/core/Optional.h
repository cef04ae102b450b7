#pragma once

#include "core/Namespaces.h"

#include <optional>

namespace Corvelle
{

template<class T>
using Optional = std::optional<T>;

}
