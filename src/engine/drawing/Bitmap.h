#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/tasks/Task.h"

#include <optional>

namespace Trellis
{

// Pixels in memory: four bytes each (red, green, blue, alpha) with alpha multiplied in. As in picture files, and unlike the rest of the
// engine, rows count from the top. A bitmap may be used on any thread.
class Bitmap
{
public:
    // The longest side that a picture may have.
    static constexpr int maxSide = 8192;

    Bitmap() = default;
    explicit Bitmap(PixelSize, Color fill = Color::Clear());
    Bitmap(PixelSize, Bytes pixels);

    // PNG or JPEG; nothing for other or broken data. A picture larger than maxSide is scaled down to it.
    static std::optional<Bitmap> Decode(ByteSpan);

    // The size that an SVG drawing states; nothing when the text is no drawing.
    static std::optional<Vec2> MeasureSvg(std::string_view svg);
    // The drawing stretched to exactly this size.
    static std::optional<Bitmap> FromSvg(std::string_view svg, PixelSize);

    Bytes EncodePng() const;
    // What is transparent becomes white.
    Bytes EncodeJpeg(int quality) const;

    PixelSize Size() const { return m_size; }
    int Width() const { return m_size.Width; }
    int Height() const { return m_size.Height; }
    bool IsEmpty() const { return m_pixels.empty(); }
    ByteSpan Pixels() const { return m_pixels; }
    Bytes TakePixels() && { return std::move(m_pixels); }

    Color Pixel(int x, int y) const;
    void SetPixel(int x, int y, Color);

    // Each new pixel is the weighted mean of those that it covers.
    Bitmap Scaled(PixelSize) const;
    // The region whose upper left corner is the origin. A fractional origin blends neighbours; beyond the edges the edge repeats.
    Bitmap Cropped(Vec2 origin, PixelSize) const;

    bool operator==(Bitmap const&) const = default;

private:
    size_t OffsetOf(int x, int y) const;

    PixelSize m_size;
    Bytes m_pixels;
};

}
