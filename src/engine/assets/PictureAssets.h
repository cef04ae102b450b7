#pragma once

#include "engine/drawing/PackedBitmap.h"

namespace Trellis
{

class AssetFile;

// A PNG or JPEG as it is, or an SVG drawing at the scale of its asset; Texture and Sprite are loaded through this. Throws AssetError.
PackedBitmap ReadBitmap(AssetFile const&);

}
