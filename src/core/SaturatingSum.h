#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Corvelle
{

// For counts that come from outside: the sum stops at the limits of an int.
constexpr int SaturatingSum(int first, int second)
{
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<int64_t>(int64_t{first} + second, Limits::min(), Limits::max()));
}

}
