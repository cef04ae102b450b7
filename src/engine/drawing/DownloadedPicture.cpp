/*
 * Decodes a picture on a worker within limits of pixels and side length; the stated size is
 * checked first, so an oversized one costs no decoding.
 */
#include "engine/drawing/DownloadedPicture.h"

#include "engine/drawing/PictureFile.h"
#include "engine/tasks/Worker.h"

#include <mutex>

namespace Trellis::DownloadedPicture
{

namespace
{

std::optional<Bitmap> Decode(ByteSpan file, int maxSide)
{
    auto const pixels = PictureFile::StatedPixels(file);
    if (!pixels || *pixels > mostPixels)
        return std::nullopt;

    // Decoding needs the full size twice over, so large pictures take turns.
    static std::mutex largePicture;
    std::unique_lock turn(largePicture, std::defer_lock);
    // A picture of 2048 by 1024 has exactly this many pixels and does not wait.
    if (*pixels > mostPixels / 8)
        turn.lock();

    auto bitmap = Bitmap::Decode(file);
    auto const longest = bitmap ? std::max(bitmap->Width(), bitmap->Height()) : 0;
    if (longest <= maxSide)
        return bitmap;
    // A side of 1 in a picture 4096 long would become 0 at a maxSide of 2048, hence the lower
    // bound.
    auto const shrink = [&](int side) { return std::max(1, side * maxSide / longest); };
    return bitmap->Scaled({shrink(bitmap->Width()), shrink(bitmap->Height())});
}

}

Task<std::optional<Bitmap>> DecodeAsync(Bytes file, int maxSide, CancellationToken token)
{
    return RunOnWorker([file = std::move(file), maxSide] { return Decode(file, maxSide); }, std::move(token));
}

}
