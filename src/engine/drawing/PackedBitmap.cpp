#include "engine/drawing/PackedBitmap.h"

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Codecs.h"

#include <algorithm>

namespace Trellis
{

namespace
{

// The four bytes of a pixel at once. Copying them into a number would be many times slower under the sanitizers.
using Pixel [[gnu::may_alias]] = uint32_t;

constexpr ptrdiff_t longestRun = UINT8_MAX;
constexpr int rowsPerBand = 16;

}

PackedBitmap::PackedBitmap(Bitmap const& bitmap)
    : PackedBitmap(bitmap.Size(), bitmap.Pixels().data(), bitmap.Width() * ptrdiff_t{sizeof(Pixel)})
{
}

PackedBitmap::PackedBitmap(PixelSize size, uint8_t const* pixels, ptrdiff_t bytesPerRow)
    : m_size(size)
{
    for (int row = 0; row < m_size.Height; ++row)
    {
        auto const* next = reinterpret_cast<Pixel const*>(pixels + row * bytesPerRow);
        for (auto const* const end = next + m_size.Width; next != end;)
        {
            auto const* const start = next;
            auto const* const limit = end - start > longestRun ? start + longestRun : end;
            while (next != limit && *next == *start)
                ++next;
            m_runs.push_back({*start, static_cast<uint8_t>(next - start)});
        }
    }
    m_runs.shrink_to_fit();
}

std::optional<PackedBitmap> PackedBitmap::FromSvg(std::string_view svg, PixelSize size)
{
    auto const isPossible = std::min(size.Width, size.Height) >= 1 && std::max(size.Width, size.Height) <= Bitmap::maxSide;
    auto const surface = isPossible ? Codecs::RasteriseSvg(svg, size.Width, size.Height) : nullptr;
    if (!surface)
        return std::nullopt;
    if (surface->w < size.Width || surface->h < size.Height)
    {
        auto const stretched = Bitmap::FromSvg(svg, size);
        return stretched ? std::optional(PackedBitmap(*stretched)) : std::nullopt;
    }

    PackedBitmap packed(size, static_cast<uint8_t const*>(surface->pixels), surface->pitch);
    for (auto& run : packed.m_runs)
        Codecs::Premultiply(reinterpret_cast<uint8_t*>(&run.Pixel));
    return packed;
}

Bitmap PackedBitmap::Unpacked() const
{
    Bytes pixels;
    pixels.reserve(sizeof(Pixel) * m_size.Width * m_size.Height);
    UnpackInBands([&](int, int, ByteSpan band) { pixels.insert(pixels.end(), band.begin(), band.end()); });
    return {m_size, std::move(pixels)};
}

void PackedBitmap::UnpackInBands(std::function<void(int top, int rowCount, ByteSpan pixels)> const& take) const
{
    Bytes band;
    auto const* run = m_runs.data();
    for (int top = 0; top < m_size.Height; top += rowsPerBand)
    {
        auto const rowCount = std::min(rowsPerBand, m_size.Height - top);
        band.resize(sizeof(Pixel) * m_size.Width * rowCount);
        auto* next = reinterpret_cast<Pixel*>(band.data());
        for (auto const* const end = next + band.size() / sizeof(Pixel); next != end; ++run)
        {
            auto const [pixel, length] = *run;
            for (auto const* const endOfRun = next + length; next != endOfRun; ++next)
                *next = pixel;
        }
        take(top, rowCount, band);
    }
}

}
