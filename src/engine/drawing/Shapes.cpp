/*
 * Reads corner radii from text and builds the map between two rectangles.
 */
#include "engine/drawing/Shapes.h"

#include "engine/layout/Attributes.h"

namespace Trellis
{

bool ParseAttribute(std::string_view text, Corners& corners)
{
    Vec4 radii;
    if (!ParseAttribute(text, radii))
        return false;
    corners = {radii.X, radii.Y, radii.Z, radii.W};
    return true;
}

Affine MapOnto(Rect from, Rect to)
{
    // An empty source would divide by zero; its zero scale sends every point to to.Min().
    auto const scale = from.IsEmpty() ? Vec2() : Vec2{to.Width / from.Width, to.Height / from.Height};
    return Affine::From(to.Min() - from.Min() * scale, 0, scale);
}

}
