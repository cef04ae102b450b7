/*
 * Stores a bitmap as runs of equal pixels and gives it back whole or in bands of rows. Both
 * constructors end in one loop that cuts each row into runs, and FromSvg feeds it straight from
 * the rasteriser's surface. UnpackInBands is the only way back: it walks the runs once from the
 * top, drops the rows and columns that the halvings cannot pair up, halves the band in place and
 * hands it on. Unpacked is the same walk without halvings.
 */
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

// The length of a run is kept in one byte.
constexpr ptrdiff_t longestRun = UINT8_MAX;
constexpr int rowsPerUpload = 16;

// What the last halvings of a side could not pair up, spread evenly so that nothing moves by more than half a pixel.
std::vector<int> LeftOver(int side, int halvings)
{
    // A side of 10 with 2 halvings must become a multiple of 4, so 10 % 4 = 2 places go: 1 * 10 /
    // 4 = 2 and 3 * 10 / 4 = 7. Without halvings the list is empty.
    std::vector<int> places(static_cast<size_t>(side % (1 << halvings)));
    for (size_t index = 0; index < places.size(); ++index)
        places[index] = static_cast<int>((2 * index + 1) * static_cast<size_t>(side) / (2 * places.size()));
    return places;
}

void RemoveColumns(Pixel* row, int width, std::vector<int> const& columns)
{
    if (columns.empty())
        return;
    // Each stretch between two removed columns moves left onto the end of the one before. With
    // columns 2 and 7 of 10, pixels 3 to 6 move to 2, then 8 and 9 to 6, which leaves 8 in a row.
    auto* end = row + columns.front();
    for (size_t index = 0; index < columns.size(); ++index)
        end = std::copy(row + columns[index] + 1, row + (index + 1 < columns.size() ? columns[index + 1] : width), end);
}

// Averages two by two pixels, in place. Two channels at a time have room for their sums in one number.
void Halve(Pixel* pixels, int width, int height)
{
    // Every second channel gets 16 bits, and four times 255 plus 2 is 1022, so no sum runs into
    // its neighbour. Adding 2 before the division by 4 rounds: 0, 0, 1 and 1 give 1. The last mask
    // removes the bits that the shift brings down from the upper channel.
    constexpr uint32_t channels = 0x00FF00FF;
    constexpr uint32_t half = 0x00020002;
    for (int y = 0; y < height / 2; ++y)
    {
        auto const* const upper = pixels + ptrdiff_t{2} * y * width;
        auto const* const lower = upper + width;
        // The result is never ahead of the pixels still to be read, which is why one buffer is
        // enough.
        auto* const result = pixels + ptrdiff_t{y} * (width / 2);
        for (int x = 0; x < width; x += 2)
        {
            auto const average = [&](int shift)
            {
                auto const part = [&](Pixel pixel) { return pixel >> shift & channels; };
                return (part(upper[x]) + part(upper[x + 1]) + part(lower[x]) + part(lower[x + 1]) + half) >> 2 & channels;
            };
            result[x / 2] = average(0) | average(8) << 8;
        }
    }
}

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
        // Rows are found by their distance in bytes, as a surface may have padding after each one.
        auto const* next = reinterpret_cast<Pixel const*>(pixels + row * bytesPerRow);
        for (auto const* const end = next + m_size.Width; next != end;)
        {
            auto const* const start = next;
            // A run ends with its row or after 255 pixels: 600 equal ones become 255, 255 and 90.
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
    // A surface smaller than asked would be read past its end, so this case takes the way through
    // a full bitmap.
    if (surface->w < size.Width || surface->h < size.Height)
    {
        auto const stretched = Bitmap::FromSvg(svg, size);
        return stretched ? std::optional(PackedBitmap(*stretched)) : std::nullopt;
    }

    PackedBitmap packed(size, static_cast<uint8_t const*>(surface->pixels), surface->pitch);
    // The pixels of a run are equal, so one multiplication serves them all.
    for (auto& run : packed.m_runs)
        Codecs::Premultiply(reinterpret_cast<uint8_t*>(&run.Pixel));
    return packed;
}

Bitmap PackedBitmap::Unpacked() const
{
    Bytes pixels;
    pixels.reserve(sizeof(Pixel) * m_size.Width * m_size.Height);
    UnpackInBands(0, [&](int, int, ByteSpan band) { pixels.insert(pixels.end(), band.begin(), band.end()); });
    return {m_size, std::move(pixels)};
}

void PackedBitmap::UnpackInBands(int halvings, std::function<void(int top, int rowCount, ByteSpan pixels)> const& take) const
{
    auto const leftOutColumns = LeftOver(m_size.Width, halvings);
    auto const leftOutRows = LeftOver(m_size.Height, halvings);
    auto const width = m_size.Width - static_cast<int>(leftOutColumns.size());
    auto const rowsPerBand = rowsPerUpload << halvings;
    // A row is unpacked at its full width before its left-out columns go, so the last row of a
    // band needs that much room beyond the band.
    std::vector<Pixel> band(static_cast<size_t>(width) * rowsPerBand + leftOutColumns.size());
    auto const* run = m_runs.data();
    int rowCount = 0;
    int top = 0;
    for (int row = 0; row < m_size.Height; ++row)
    {
        auto* const start = band.data() + ptrdiff_t{rowCount} * width;
        for (auto* next = start; next != start + m_size.Width; ++run)
        {
            auto const [pixel, length] = *run;
            for (auto const* const endOfRun = next + length; next != endOfRun; ++next)
                *next = pixel;
        }
        // A row that is left out is still unpacked, since the runs can only be read in order, but
        // the next row overwrites it.
        if (!std::ranges::binary_search(leftOutRows, row))
        {
            RemoveColumns(start, m_size.Width, leftOutColumns);
            ++rowCount;
        }
        // A band goes out when it is full or the picture ends. With 2 halvings it gathers 64 rows,
        // which become 16.
        if (rowCount < rowsPerBand && row < m_size.Height - 1)
            continue;
        for (int halving = 0; halving < halvings; ++halving)
            Halve(band.data(), width >> halving, rowCount >> halving);
        auto const pixelCount = static_cast<size_t>(width >> halvings) * static_cast<size_t>(rowCount >> halvings);
        take(top, rowCount >> halvings, {reinterpret_cast<uint8_t const*>(band.data()), pixelCount * sizeof(Pixel)});
        // The top counts rows of the halved picture, and the count starts again for the next band.
        top += std::exchange(rowCount, 0) >> halvings;
    }
}

}
