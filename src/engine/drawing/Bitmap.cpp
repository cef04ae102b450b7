/*
 * Holds pixels as red, green, blue and alpha bytes, with the colours multiplied by alpha and the
 * rows stored without gaps, and converts them from and to picture files. Decode and FromSvg get a
 * surface from a codec, and ToBitmap turns it into that form. The encoders change a copy into what
 * their format can hold and share Encode. Scaled and Cropped describe each new row and column as
 * weighted old ones, and Resample does the blending. A size with a side below 1 becomes the empty
 * bitmap.
 */
#include "engine/drawing/Bitmap.h"

#include "engine/base/Ascii.h"
#include "engine/base/Errors.h"
#include "engine/drawing/Codecs.h"
#include "engine/drawing/PictureFile.h"

#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>

namespace Trellis
{

using namespace Codecs;

namespace
{

constexpr int channels = 4;

// Limits what a file may state before it is decoded: twice the pixels of the largest square
// bitmap. Starting with a 64-bit factor keeps the product from being computed in int.
constexpr uint64_t mostStatedPixels = uint64_t{2} * Bitmap::maxSide * Bitmap::maxSide;

Surface LoadPng(ByteSpan png)
{
    auto const bare = PictureFile::BarePng(png);
    auto const source = Open(bare);
    return Surface(source ? IMG_LoadPNG_RW(source.get()) : nullptr);
}

uint8_t ToByte(float value)
{
    // Adding a half before the cast cuts off the fraction rounds to the nearest: 127.6 becomes
    // 128. The clamp keeps the cast within a byte.
    return static_cast<uint8_t>(std::clamp(value + 0.5f, 0.0f, 255.0f));
}

size_t ByteCount(PixelSize size)
{
    // Each side is widened before multiplying, so that large pictures do not overflow int. The
    // sides must not be negative.
    return static_cast<size_t>(size.Width) * static_cast<size_t>(size.Height) * channels;
}

// Reads the number between the attribute's opening quote and the next one. Gives nothing if the
// attribute is missing or the number is not from 1 to maxSide.
std::optional<int> WholePixels(std::string_view tag, std::string_view attribute)
{
    auto const start = tag.find(attribute);
    if (start == std::string_view::npos)
        return std::nullopt;
    auto const value = tag.substr(start + attribute.size());
    auto const side = ParseNumber<int>(value.substr(0, value.find('"')));
    return side && *side > 0 && *side <= Bitmap::maxSide ? side : std::nullopt;
}

PixelSize Normalised(PixelSize size)
{
    return size.Width > 0 && size.Height > 0 ? size : PixelSize{};
}

std::array<uint8_t, channels> Premultiplied(Color colour)
{
    // The colours are multiplied by the unrounded alpha, so none ends above the alpha byte. Full
    // red at alpha 0.5 gives 128, 0, 0, 128.
    auto const alpha = Clamp01(colour.A) * 255;
    return {ToByte(Clamp01(colour.R) * alpha), ToByte(Clamp01(colour.G) * alpha), ToByte(Clamp01(colour.B) * alpha), ToByte(alpha)};
}

// The codec hands out the four inks of a file made for print as if they were blue, green, red and alpha. In each, 255 is no ink.
Surface LoadJpeg(SDL_RWops& source)
{
    Surface surface(IMG_LoadJPG_RW(&source));
    // A surface in another format, or none after a failure, goes back as it is.
    if (!surface || surface->format->format != SDL_PIXELFORMAT_BGRA32)
        return surface;
    for (ptrdiff_t y = 0; y < surface->h; ++y)
    {
        auto* pixel = static_cast<uint8_t*>(surface->pixels) + y * surface->pitch;
        for (int x = 0; x < surface->w; ++x, pixel += channels)
        {
            // Black darkens each ink: 200 with a black of 128 gives 100. The array is complete
            // before the copy overwrites its sources. It is in the order blue, green, red, because
            // the surface still counts as BGRA; ToBitmap reorders it later.
            auto const darkened = [&](int ink) { return static_cast<uint8_t>(pixel[ink] * pixel[3] / 255); };
            std::ranges::copy(std::array{darkened(2), darkened(1), darkened(0), uint8_t{255}}, pixel);
        }
    }
    return surface;
}

// Takes the upper left part of the surface.
std::optional<Bitmap> ToBitmap(Surface surface, PixelSize size)
{
    // The surface must not be null here. A failed conversion leaves it null, which the next check
    // catches.
    if (surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface || size.Width < 1 || size.Height < 1)
        return std::nullopt;

    Bytes pixels(ByteCount(size));
    auto* to = pixels.data();
    for (ptrdiff_t y = 0; y < size.Height; ++y)
    {
        // Rows are copied one by one, since the pitch of a surface can be larger than its pixels
        // need.
        auto const* from = static_cast<uint8_t const*>(surface->pixels) + y * surface->pitch;
        std::copy_n(from, size.Width * channels, to);
        for (int x = 0; x < size.Width; ++x, to += channels)
            Premultiply(to);
    }
    return Bitmap(size, std::move(pixels));
}

// Takes the pixels by value because the surface borrows them and does not free them; they must
// outlive it.
Bytes Encode(PixelSize size, Bytes pixels, std::function<int(SDL_Surface*, SDL_RWops*)> const& save)
{
    StartCodecs();
    Bytes encoded;
    SDL_RWops sink{};
    sink.hidden.unknown.data1 = &encoded;
    // The sink just appends to the byte buffer, so seeking does nothing and reports 0.
    sink.seek = [](SDL_RWops*, Sint64, int) -> Sint64 { return 0; };
    sink.write = [](SDL_RWops* self, void const* data, size_t itemSize, size_t count)
    {
        auto& bytes = *static_cast<Bytes*>(self->hidden.unknown.data1);
        auto const* const first = static_cast<uint8_t const*>(data);
        bytes.insert(bytes.end(), first, first + itemSize * count);
        return count;
    };

    if (pixels.empty())
        throw InvalidOperation("an empty picture cannot be encoded");
    Surface const surface(
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), size.Width, size.Height, 32, size.Width * channels, SDL_PIXELFORMAT_RGBA32));
    if (!surface || save(surface.get(), &sink) != 0)
        throw std::runtime_error(std::string("the picture could not be encoded: ") + SDL_GetError());
    return encoded;
}

// One old pixel and its share in a new one. The shares of a new pixel add up to 1, apart from
// rounding, which keeps the brightness.
struct Tap
{
    int Index = 0;
    float Weight = 0;
};

// For each pixel of a new row or column, the old ones that make it.
using Filter = std::vector<std::vector<Tap>>;

std::vector<Tap> TapsBetweenNeighbours(float position, int length)
{
    // Positions outside the picture repeat the pixel at its edge.
    position = std::clamp(position, 0.0f, static_cast<float>(length - 1));
    auto const first = static_cast<int>(position);
    auto const share = position - static_cast<float>(first);
    // Position 2.25 takes 0.75 of pixel 2 and 0.25 of pixel 3. A whole position needs one pixel,
    // and leaving here also avoids an index past the end for the last one.
    if (share == 0)
        return {{first, 1}};
    return {{first, 1 - share}, {first + 1, share}};
}

std::vector<Tap> TapsOver(float start, float end, int length)
{
    std::vector<Tap> taps;
    // Each old pixel counts by how much of it the stretch covers. From 1.5 to 4, pixel 1 gets 0.2
    // and pixels 2 and 3 get 0.4 each. The check against the length guards against an end that
    // rounding pushed too far.
    for (auto index = static_cast<int>(start); static_cast<float>(index) < end && index < length; ++index)
    {
        auto const edge = static_cast<float>(index);
        taps.push_back({index, (std::min(end, edge + 1) - std::max(start, edge)) / (end - start)});
    }
    return taps;
}

Filter ScalingFilter(int from, int to)
{
    auto const step = static_cast<float>(from) / static_cast<float>(to);
    Filter filter;
    for (int index = 0; index < to; ++index)
    {
        auto const start = static_cast<float>(index) * step;
        // Shrinking averages all the old pixels under a new one, so none is skipped. Enlarging
        // blends neighbours, with the centres of the pixels aligned: from 2 to 4 pixels, new pixel
        // 1 lies at 0.5 + 0.25 - 0.5 = 0.25.
        filter.push_back(step > 1 ? TapsOver(start, start + step, from) : TapsBetweenNeighbours(start + step / 2 - 0.5f, from));
    }
    return filter;
}

// Keeps the scale. A whole origin copies pixels exactly, and a fraction blends neighbours.
Filter CroppingFilter(int from, float origin, int to)
{
    Filter filter;
    for (int index = 0; index < to; ++index)
        filter.push_back(TapsBetweenNeighbours(origin + static_cast<float>(index), from));
    return filter;
}

// Blends the old rows for one new row first, then the columns within it, so one row of floats is
// all the extra memory. Floats between the steps avoid rounding twice. Because colours are
// multiplied by alpha, transparent pixels do not tint their neighbours.
Bitmap Resample(Bitmap const& source, Filter const& columns, Filter const& rows)
{
    PixelSize const size{static_cast<int>(columns.size()), static_cast<int>(rows.size())};
    Bytes pixels(ByteCount(size));
    auto* to = pixels.data();
    auto const stride = static_cast<size_t>(source.Width()) * channels;
    std::vector<float> blendedRow(stride);
    auto* const blended = blendedRow.data();
    for (auto const& row : rows)
    {
        std::ranges::fill(blendedRow, 0.0f);
        for (auto const [index, weight] : row)
        {
            auto const* const from = source.Pixels().data() + static_cast<size_t>(index) * stride;
            for (size_t i = 0; i < stride; ++i)
                blended[i] += static_cast<float>(from[i]) * weight;
        }
        for (auto const& column : columns)
        {
            float sum[channels] = {};
            for (auto const [index, weight] : column)
            {
                for (int channel = 0; channel < channels; ++channel)
                    sum[channel] += blended[index * channels + channel] * weight;
            }
            for (auto const value : sum)
                *to++ = ToByte(value);
        }
    }
    return {size, std::move(pixels)};
}

}

// The pixel buffer takes its length from m_size, so m_size has to be declared before m_pixels.
Bitmap::Bitmap(PixelSize size, Color fill)
    : m_size(Normalised(size))
    , m_pixels(ByteCount(m_size))
{
    auto const pixel = Premultiplied(fill);
    // The buffer starts as zeros, which already is a fill whose alpha rounds to 0.
    for (size_t offset = 0; pixel[3] != 0 && offset < m_pixels.size(); offset += channels)
        std::ranges::copy(pixel, &m_pixels[offset]);
}

// The bytes must already be multiplied by alpha; just their count is checked. A size that becomes
// empty needs an empty buffer.
Bitmap::Bitmap(PixelSize size, Bytes pixels)
    : m_size(Normalised(size))
    , m_pixels(std::move(pixels))
{
    if (m_pixels.size() != ByteCount(m_size))
        throw InvalidOperation("the pixels do not match the size of the bitmap");
}

std::optional<Bitmap> Bitmap::Decode(ByteSpan bytes)
{
    auto const source = Open(bytes);
    auto const pixels = PictureFile::StatedPixels(bytes);
    // This comes before any codec runs, so a small file that states a huge size does not claim the
    // memory for it.
    if (!source || !pixels || *pixels > mostStatedPixels)
        return std::nullopt;
    Surface surface;
    // The kind is told from the content. The test leaves the stream where it was, so the next test
    // and LoadJpeg can use it too.
    if (IMG_isPNG(source.get()))
        surface = LoadPng(bytes);
    else if (IMG_isJPG(source.get()) && !PictureFile::HasTooManyScans(bytes))
        surface = LoadJpeg(*source);
    if (!surface)
        return std::nullopt;

    // Read before the surface is moved away.
    PixelSize const size{surface->w, surface->h};
    auto bitmap = ToBitmap(std::move(surface), size);
    auto const longest = std::max(size.Width, size.Height);
    if (!bitmap || longest <= maxSide)
        return bitmap;
    // The longest side becomes maxSide and the other keeps the proportion. The product is taken in
    // 64 bits. A side of 3 in a picture four times as long as maxSide would come to 0, so it is
    // raised to 1.
    auto const shrink = [&](int64_t side) { return std::max(1, static_cast<int>(side * maxSide / longest)); };
    return bitmap->Scaled({shrink(size.Width), shrink(size.Height)});
}

std::optional<Vec2> Bitmap::MeasureSvg(std::string_view svg)
{
    // Without an svg element the second search starts past the end and finds nothing either.
    auto const end = svg.find('>', svg.find("<svg"));
    if (end == std::string_view::npos)
        return std::nullopt;
    auto const tag = svg.substr(0, end + 1);
    // The leading space keeps names that merely end in width, such as stroke-width, from matching.
    auto const width = WholePixels(tag, " width=\"");
    auto const height = WholePixels(tag, " height=\"");
    if (width && height)
        return PixelSize{*width, *height}.ToVec2();

    // Units, shares and view boxes are the codec's to read. It tells a size only by drawing, so it gets the opening tag alone.
    auto const surface = RasteriseSvg(std::string(tag) + "</svg>", 0, 0);
    return surface ? std::optional(PixelSize{surface->w, surface->h}.ToVec2()) : std::nullopt;
}

std::optional<Bitmap> Bitmap::FromSvg(std::string_view svg, PixelSize size)
{
    if (size.Width < 1 || size.Height < 1 || size.Width > maxSide || size.Height > maxSide)
        return std::nullopt;

    auto surface = RasteriseSvg(svg, size.Width, size.Height);
    if (!surface)
        return std::nullopt;
    // The surface can differ from the size asked for. The part that lies within both is taken, and
    // Scaled brings it to the exact size.
    PixelSize const drawn{std::min(surface->w, size.Width), std::min(surface->h, size.Height)};
    auto bitmap = ToBitmap(std::move(surface), drawn);
    if (bitmap && drawn != size)
        return bitmap->Scaled(size);
    return bitmap;
}

Bytes Bitmap::EncodePng() const
{
    auto pixels = m_pixels;
    for (auto* pixel = pixels.data(); pixel != pixels.data() + pixels.size(); pixel += channels)
    {
        auto const alpha = pixel[3];
        // PNG stores colours that are not multiplied by alpha, so it is divided out, rounding to
        // the nearest: 64 at alpha 128 becomes 128. Alpha 0 has no colour to restore, and 255
        // changes nothing.
        for (int channel = 0; alpha != 0 && alpha != 255 && channel < 3; ++channel)
            pixel[channel] = static_cast<uint8_t>(std::min(255, (pixel[channel] * 255 + alpha / 2) / alpha));
    }
    // The 0 tells the library not to close the sink, which lives on the stack of Encode and has no
    // close function.
    return Encode(m_size, std::move(pixels), [](SDL_Surface* surface, SDL_RWops* sink) { return IMG_SavePNG_RW(surface, sink, 0); });
}

Bytes Bitmap::EncodeJpeg(int quality) const
{
    auto pixels = m_pixels;
    for (auto* pixel = pixels.data(); pixel != pixels.data() + pixels.size(); pixel += channels)
    {
        // JPEG has no alpha, so the picture is laid on white. The colours are already multiplied,
        // so adding the missing alpha is enough: 128, 0, 0 at alpha 128 becomes 255, 127, 127. The
        // alpha byte itself comes to 255.
        auto const paper = 255 - pixel[3];
        for (int channel = 0; paper != 0 && channel < channels; ++channel)
            pixel[channel] = static_cast<uint8_t>(std::min(255, pixel[channel] + paper));
    }
    return Encode(
        m_size, std::move(pixels), [quality](SDL_Surface* surface, SDL_RWops* sink) { return IMG_SaveJPG_RW(surface, sink, 0, quality); });
}

size_t Bitmap::OffsetOf(int x, int y) const
{
    if (x < 0 || y < 0 || x >= Width() || y >= Height())
        throw std::out_of_range("the pixel lies outside the bitmap");
    // The full rows above, then the pixels to the left: in a bitmap 10 wide, the pixel at 2, 3
    // starts at 120 + 8 = 128.
    return ByteCount({Width(), y}) + ByteCount({x, 1});
}

Color Bitmap::Pixel(int x, int y) const
{
    auto const* const pixel = &m_pixels[OffsetOf(x, y)];
    auto const alpha = static_cast<float>(pixel[3]);
    // Nothing can be divided by an alpha of 0, and the colour under it is lost anyway.
    if (alpha == 0)
        return Color::Clear();
    // Pixels handed to the constructor may hold a colour above their alpha, hence the limit of 1.
    auto const straight = [&](int channel) { return std::min(1.0f, static_cast<float>(pixel[channel]) / alpha); };
    return {straight(0), straight(1), straight(2), alpha / 255};
}

void Bitmap::SetPixel(int x, int y, Color colour)
{
    std::ranges::copy(Premultiplied(colour), &m_pixels[OffsetOf(x, y)]);
}

Bitmap Bitmap::Scaled(PixelSize size) const
{
    // Resample needs at least one old pixel for each new one, so an empty source is answered
    // without it.
    if (IsEmpty() || size.Width < 1 || size.Height < 1)
        return Bitmap(size);
    if (size == m_size)
        return *this;
    return Resample(*this, ScalingFilter(Width(), size.Width), ScalingFilter(Height(), size.Height));
}

Bitmap Bitmap::Cropped(Vec2 origin, PixelSize size) const
{
    // The sum is not a number if either coordinate is not. Such an origin would pass through the
    // clamp and could not be cast to an index.
    if (IsEmpty() || size.Width < 1 || size.Height < 1 || std::isnan(origin.X + origin.Y))
        return Bitmap(size);
    if (size == m_size && origin == Vec2{})
        return *this;
    return Resample(*this, CroppingFilter(Width(), origin.X, size.Width), CroppingFilter(Height(), origin.Y, size.Height));
}

}
