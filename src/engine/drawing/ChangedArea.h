#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>

namespace Trellis
{

struct DrawList;

// Where a picture looks different from the one before it, in whole pixels; empty when it does not. Textures that were repainted after this
// Texture::RepaintCount count as different, and so do effects that move with time.
Rect FindChangedArea(DrawList const& before, DrawList const& after, uint64_t repaintCount);

}
