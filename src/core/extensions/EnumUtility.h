#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

#include <algorithm>

namespace Corvelle
{

namespace EnumUtility
{

// In ascending order of value.
template<DescribedEnum T>
std::vector<T> GetReadOnlyCollection()
{
    auto values = EnumValues<T>();
    std::ranges::sort(values);
    return values;
}

}

}
