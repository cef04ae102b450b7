#pragma once

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

#include <string_view>

namespace Trellis
{

// The radii of a box. One that is larger than half of the shorter side makes that end round.
struct Corners
{
    float TopLeft = 0;
    float TopRight = 0;
    float BottomRight = 0;
    float BottomLeft = 0;

    static constexpr Corners All(float radius) { return {radius, radius, radius, radius}; }

    bool operator==(Corners const&) const = default;
};

// One radius, or four from the upper left corner clockwise.
bool ParseAttribute(std::string_view, Corners&);

struct BoxStyle
{
    Color Fill = Color::White(); // Multiplies the picture, if the box shows one.
    Corners Radius;
    float OutlineWidth = 0; // The outline lies inside the box.
    Color Outline = Color::Clear();
};

// Uv counts from the upper left corner of the texture, as the rows of a Bitmap do.
struct MeshVertex
{
    Vec2 Position;
    Vec2 Uv;
    Color Tint = Color::White();
};

// The whole of a texture. As a rectangle, a part of a texture counts from its lower left corner.
constexpr Rect wholeTexture{0, 0, 1, 1};

// The map that lays one rectangle onto another.
Affine MapOnto(Rect from, Rect to);

}
