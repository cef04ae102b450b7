/*
 * Decodes a photo, shrinks it to the longest side allowed and turns it upright by its EXIF
 * orientation. Shrinking comes first, so that the turn copies fewer pixels; as the limit is the
 * same for both sides, swapping them afterwards does not break it.
 */
#include "engine/drawing/Photo.h"

#include <libexif/exif-data.h>

#include <algorithm>
#include <array>
#include <memory>

namespace Trellis::Photo
{

namespace
{

// Where an upright pixel lies in the stored picture: its coordinates are swapped first, then counted from the far edges.
struct Turn
{
    bool Swaps = false;
    bool FromRight = false;
    bool FromBottom = false;
};

// By EXIF orientation, from 2 on; 1 is upright.
constexpr std::array<Turn, 7> turns{{{false, true, false}, {false, true, true}, {false, false, true}, {true, false, false},
    {true, false, true}, {true, true, true}, {true, true, false}}};

std::optional<Turn> TurnOf(ByteSpan file)
{
    std::unique_ptr<ExifData, decltype(&exif_data_unref)> const data(
        exif_data_new_from_data(file.data(), static_cast<unsigned>(file.size())), exif_data_unref);
    auto const* const entry = data ? exif_content_get_entry(data->ifd[EXIF_IFD_0], EXIF_TAG_ORIENTATION) : nullptr;
    // The type and size are checked before two bytes are read as a number.
    if (!entry || entry->format != EXIF_FORMAT_SHORT || entry->size < sizeof(ExifShort))
        return std::nullopt;
    size_t const orientation = exif_get_short(entry->data, exif_data_get_byte_order(data.get()));
    // Orientation 1, and numbers outside 2 to 8, mean no turn.
    return orientation >= 2 && orientation - 2 < turns.size() ? std::optional(turns[orientation - 2]) : std::nullopt;
}

Bitmap Turned(Bitmap const& stored, Turn turn)
{
    constexpr ptrdiff_t channels = 4;
    auto const size = turn.Swaps ? PixelSize{stored.Height(), stored.Width()} : stored.Size();
    auto const rowLength = stored.Width() * channels;
    auto const alongRow = turn.FromRight ? -channels : channels;
    auto const alongColumn = turn.FromBottom ? -rowLength : rowLength;
    auto const* const corner
        = stored.Pixels().data() + (turn.FromRight ? rowLength - channels : 0) + (turn.FromBottom ? (stored.Height() - 1) * rowLength : 0);
    // The upright picture is written in order while the stored one is read in steps from a corner.
    // Orientation 6 swaps and counts from the bottom: for 4 by 3 stored pixels it starts 32 bytes
    // in, at the last row, and goes -16 bytes per x and 4 per y.
    auto const [stepX, stepY] = turn.Swaps ? std::pair(alongColumn, alongRow) : std::pair(alongRow, alongColumn);

    Bytes pixels(stored.Pixels().size());
    auto* to = pixels.data();
    for (int y = 0; y < size.Height; ++y)
    {
        for (int x = 0; x < size.Width; ++x)
            to = std::copy_n(corner + (y * stepY + x * stepX), channels, to);
    }
    return {size, std::move(pixels)};
}

}

std::optional<Bitmap> Decode(ByteSpan file, int longestSide)
{
    auto bitmap = Bitmap::Decode(file);
    if (!bitmap)
        return std::nullopt;
    if (auto const size = Fitted(bitmap->Size(), longestSide); size != bitmap->Size())
        bitmap = bitmap->Scaled(size);
    if (auto const turn = TurnOf(file))
        return Turned(*bitmap, *turn);
    return bitmap;
}

PixelSize Fitted(PixelSize size, int longestSide)
{
    // Including the limit keeps small pictures as they are. For 4000 by 3000 and a limit of 1000
    // the result is 1000 by 750; a very thin side stays at least 1.
    auto const longest = std::max({size.Width, size.Height, longestSide});
    auto const shrink = [&](int64_t side) { return std::max(1, static_cast<int>(side * longestSide / longest)); };
    return {shrink(size.Width), shrink(size.Height)};
}

}
