#pragma once

#include "engine/drawing/Bitmap.h"

// Any author can upload a picture that every reader's app decodes, so these have tighter limits than the app's own.
namespace Trellis::DownloadedPicture
{

constexpr uint64_t mostPixels = uint64_t{4096} * 4096;
constexpr int usualMaxSide = 2048;

// On a worker. Nothing for a broken picture or one of more than mostPixels; one with a side beyond maxSide is scaled down to it.
Task<std::optional<Bitmap>> DecodeAsync(Bytes, int maxSide, CancellationToken = {});

}
