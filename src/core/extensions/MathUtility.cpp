#include "core/extensions/MathUtility.h"

namespace Corvelle
{

float MathUtility::TruncateDecimalPointByDigit(float value, int digit)
{
    if (digit == 0)
        return value;
    auto const scale = static_cast<float>(std::pow(10.0, digit));
    auto const whole = std::trunc(value);
    return whole + std::trunc((value - whole) * scale) / scale;
}

int64_t MathUtility::FloorToLong(int64_t value, int digit)
{
    auto const step = static_cast<int64_t>(std::pow(10.0, std::clamp(digit, 0, 18)));
    return value - (value % step + step) % step;
}

bool MathUtility::Approximately(Vec2 a, Vec2 b)
{
    return Trellis::Approximately(a.X, b.X) && Trellis::Approximately(a.Y, b.Y);
}

bool MathUtility::Approximately(Vec3 a, Vec3 b)
{
    return Approximately(a.XY(), b.XY()) && Trellis::Approximately(a.Z, b.Z);
}

}
