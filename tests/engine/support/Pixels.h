#pragma once

#include "engine/drawing/Bitmap.h"

#include <gmock/gmock.h>

namespace Trellis
{

inline void PrintTo(Color const& colour, std::ostream* stream)
{
    *stream << '#' << colour.ToHexRgba();
}

namespace Testing
{

constexpr Color red{1, 0, 0, 1};
constexpr Color green{0, 1, 0, 1};
constexpr Color blue{0, 0, 1, 1};

// Equal but for the rounding of a few 8-bit blends.
MATCHER_P(LooksLike, expected, "looks like " + testing::PrintToString(expected))
{
    auto const difference = arg - expected;
    return std::max({std::abs(difference.R), std::abs(difference.G), std::abs(difference.B), std::abs(difference.A)}) <= 3.0f / 255;
}

// Red and green above, blue and white below.
inline Bitmap Quarters(int side)
{
    Bitmap bitmap({side, side});
    for (int y = 0; y < side; ++y)
    {
        for (int x = 0; x < side; ++x)
            bitmap.SetPixel(x, y, y < side / 2 ? (x < side / 2 ? red : green) : (x < side / 2 ? blue : Color::White()));
    }
    return bitmap;
}

}

}
