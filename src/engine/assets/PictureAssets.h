#pragma once

#include "engine/drawing/PackedBitmap.h"
#include "engine/tasks/Task.h"

#include <string>

namespace Trellis
{

class AssetFile;

// A PNG or JPEG as it is, or an SVG drawing at the scale of its asset; Texture and Sprite are loaded through this. Throws AssetError.
PackedBitmap ReadBitmap(AssetFile const&);

// The text of an asset that is an SVG drawing; empty for any other picture.
Task<std::string> ReadDrawingAsync(std::string key, CancellationToken = {});

}
