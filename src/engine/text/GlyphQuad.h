#pragma once

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

namespace Trellis
{

class Texture;

// One glyph on its way to the screen, in the space of its object.
struct GlyphQuad
{
    int Character = 0; // Its place in the text, in UTF-16 units.
    Rect Box;
    Color Colour;
    Texture* Page = nullptr;
    Rect Uv; // Counts from the upper left corner of the page.
};

}
