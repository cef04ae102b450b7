#pragma once

#include <string>

namespace Trellis
{

// Letter by letter, so that every character keeps its place.
std::u32string ToLowerCase(std::u32string);

}
