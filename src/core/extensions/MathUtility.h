#pragma once

#include "core/Namespaces.h"
#include "engine/base/Geometry.h"

#include <cstdint>

namespace Corvelle
{

namespace MathUtility
{

// Cuts towards zero after so many decimal places; 0 leaves the value as it is.
float TruncateDecimalPointByDigit(float value, int digit);

// Rounds down to a multiple of 10 to the power of digit, which is at most 18.
int64_t FloorToLong(int64_t value, int digit);

bool Approximately(Vec2, Vec2);
bool Approximately(Vec3, Vec3);

}

}
