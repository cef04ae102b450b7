#pragma once

#include "core/Namespaces.h"
#include "engine/base/Color.h"

namespace Corvelle
{

constexpr Color WithR(Color colour, float red)
{
    colour.R = red;
    return colour;
}

constexpr Color WithG(Color colour, float green)
{
    colour.G = green;
    return colour;
}

constexpr Color WithB(Color colour, float blue)
{
    colour.B = blue;
    return colour;
}

constexpr Color WithA(Color colour, float alpha)
{
    colour.A = alpha;
    return colour;
}

}
