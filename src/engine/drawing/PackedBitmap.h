#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/Geometry.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string_view>
#include <vector>

namespace Trellis
{

class Bitmap;

// A bitmap as runs of equal pixels, without loss. A drawing shrinks to about a twentieth; a photograph would grow by a
// quarter. It may be used on any thread.
class PackedBitmap
{
public:
    explicit PackedBitmap(Bitmap const&);

    // What Bitmap::FromSvg gives, without a second copy of all pixels on the way.
    static std::optional<PackedBitmap> FromSvg(std::string_view svg, PixelSize);

    PixelSize Size() const { return m_size; }
    Bitmap Unpacked() const;
    // A few rows at a time from the top, through one small buffer: fresh memory for a whole picture costs more than filling it. The picture
    // may be halved on the way; both sides must allow it.
    void UnpackInBands(int halvings, std::function<void(int top, int rowCount, ByteSpan pixels)> const&) const;

private:
    struct [[gnu::packed]] Run
    {
        uint32_t Pixel = 0;
        uint8_t Length = 0;
    };

    PackedBitmap(PixelSize, uint8_t const* pixels, ptrdiff_t bytesPerRow);

    PixelSize m_size;
    std::vector<Run> m_runs; // None goes on into the next row.
};

}
