#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>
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

    PixelSize Size() const { return m_size; }
    Bitmap Unpacked() const;

private:
    struct [[gnu::packed]] Run
    {
        uint32_t Pixel = 0;
        uint8_t Length = 0;
    };

    PixelSize m_size;
    std::vector<Run> m_runs;
};

}
