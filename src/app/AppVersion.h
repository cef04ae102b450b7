#pragma once

#include <string_view>

namespace Plumvine
{

inline constexpr std::string_view appVersion = "1.0.0";

}
