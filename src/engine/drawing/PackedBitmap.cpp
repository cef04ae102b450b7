#include "engine/drawing/PackedBitmap.h"

#include "engine/drawing/Bitmap.h"

namespace Trellis
{

namespace
{

// The four bytes of a pixel at once. Copying them into a number would be many times slower under the sanitizers.
using Pixel [[gnu::may_alias]] = uint32_t;

constexpr ptrdiff_t longestRun = UINT8_MAX;

}

PackedBitmap::PackedBitmap(Bitmap const& bitmap)
    : m_size(bitmap.Size())
{
    Pixel const* next = reinterpret_cast<Pixel const*>(bitmap.Pixels().data());
    auto const* const end = next + bitmap.Pixels().size() / sizeof(Pixel);
    while (next != end)
    {
        Pixel const* const start = next;
        auto const* const limit = end - start > longestRun ? start + longestRun : end;
        while (next != limit && *next == *start)
            ++next;
        m_runs.push_back({*start, static_cast<uint8_t>(next - start)});
    }
    m_runs.shrink_to_fit();
}

Bitmap PackedBitmap::Unpacked() const
{
    auto pixels = Bitmap(m_size).TakePixels();
    Pixel* next = reinterpret_cast<Pixel*>(pixels.data());
    for (auto const run : m_runs)
    {
        for (auto const* const end = next + run.Length; next != end; ++next)
            *next = run.Pixel;
    }
    return {m_size, std::move(pixels)};
}

}
