#pragma once

#include "engine/drawing/Bitmap.h"

// Pictures as cameras write them. Safe on any thread.
namespace Trellis::Photo
{

// Like Bitmap::Decode, but shrunk to the longest side and turned upright as its EXIF data ask.
std::optional<Bitmap> Decode(ByteSpan, int longestSide);

// The largest size of the same shape whose sides are no longer than this. A smaller one stays as it is.
PixelSize Fitted(PixelSize, int longestSide);

}
