/*
 * Keeps a picture as plain pixels, packed pixels, a recorded drawing or the rows of a page. Each
 * factory sets up one of these forms, ReadPixels makes a bitmap from whichever is there, and
 * Repaint replaces it and raises a count shared by all textures. While a device holds a copy, it
 * has to be told through Forget before the pixels are replaced or the texture dies. Pages also
 * take regions through Write, which widens a range of stale rows.
 */
#include "engine/drawing/Texture.h"

#include "engine/base/Errors.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/PackedBitmap.h"
#include "engine/objects/Scene.h"

#include <algorithm>

namespace Trellis
{

namespace
{

// Filtering reads a little beyond the edge of what was written, and the device's own memory is not clear.
constexpr int clearRowsBelow = 2;

// The first repaint gets number 1, so a LastRepaint of 0 means that the texture was never
// repainted.
uint64_t repaintCount = 0;

}

std::shared_ptr<Texture> Texture::Create(Bitmap bitmap)
{
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_size = bitmap.Size();
    texture->m_bitmap = std::make_shared<Bitmap const>(std::move(bitmap));
    return texture;
}

std::shared_ptr<Texture> Texture::Create(PackedBitmap bitmap)
{
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_size = bitmap.Size();
    texture->m_packedPixels = std::make_unique<PackedBitmap>(std::move(bitmap));
    return texture;
}

std::shared_ptr<Texture> Texture::Create(DrawList drawing)
{
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_size = drawing.Size;
    texture->m_drawing = std::make_unique<DrawList>(std::move(drawing));
    return texture;
}

std::shared_ptr<Texture> Texture::CreatePage(PixelSize size, TextureFormat format)
{
    std::shared_ptr<Texture> texture(new Texture);
    texture->m_size = size;
    texture->m_format = format;
    texture->m_isPage = true;
    return texture;
}

Texture::Texture() = default;

Texture::~Texture()
{
    if (m_device)
        m_device->Forget(*this);
}

void Texture::Repaint(Bitmap bitmap)
{
    if (m_isDestroyed)
        return;
    // This runs while size and format still describe the copy that the device holds.
    if (m_device)
        m_device->Forget(*this);
    m_format = TextureFormat::Color;
    m_size = bitmap.Size();
    // A page keeps loose bytes that Write can go on changing. Other textures hold a constant
    // bitmap, which SharePixels can hand out without a copy.
    if (m_isPage)
        m_pixels = std::move(bitmap).TakePixels();
    else
        m_bitmap = std::make_shared<Bitmap const>(std::move(bitmap));
    m_packedPixels.reset();
    m_drawing.reset();
    m_lastRepaint = ++repaintCount;
    Scene::InvalidateDrawing();
}

uint64_t Texture::RepaintCount()
{
    return repaintCount;
}

Bitmap Texture::ReadPixels() const
{
    if (m_isDestroyed)
        throw ObjectDestroyed();
    if (m_bitmap)
        return *m_bitmap;
    if (m_packedPixels)
        return m_packedPixels->Unpacked();
    if (m_drawing)
        return GraphicsDevice::Current().DrawToBitmap(*m_drawing);
    // Without bytes this is either a page on which nothing was written, or a texture whose pixels
    // only the device still has.
    if (m_pixels.empty())
        return m_device && !m_isPage ? m_device->Read(*this) : Bitmap(m_size);
    if (m_format == TextureFormat::Color)
        return {m_size, AllRows()};

    // Each coverage byte is repeated for all four channels: 128 becomes 128, 128, 128, 128, which
    // is white of that opacity with the colour already multiplied by it.
    Bytes pixels;
    for (auto const coverage : AllRows())
        pixels.insert(pixels.end(), 4, coverage);
    return {m_size, std::move(pixels)};
}

std::shared_ptr<Bitmap const> Texture::SharePixels() const
{
    // Destroy can leave an empty bitmap behind, so the flag is checked as well; ReadPixels then
    // throws.
    return m_bitmap && !m_isDestroyed ? m_bitmap : std::make_shared<Bitmap const>(ReadPixels());
}

void Texture::Write(int left, int top, PixelSize size, ByteSpan pixels)
{
    if (m_isDestroyed || size.Width < 1 || size.Height < 1)
        return;
    auto const rowLength = OffsetOf(size.Width, 0);
    auto const isInside = left >= 0 && top >= 0 && left + size.Width <= Width() && top + size.Height <= Height();
    if (!m_isPage || !isInside || pixels.size() != rowLength * static_cast<size_t>(size.Height))
        throw InvalidOperation("the pixels do not fit the page");

    // A region of 20 rows at top 10 makes the stored rows reach down to 32, or to the page's end
    // if that comes first.
    auto const bottom = std::min(top + size.Height + clearRowsBelow, Height());
    m_pixels.resize(std::max(m_pixels.size(), OffsetOf(0, bottom)));
    for (int row = 0; row < size.Height; ++row)
        std::copy_n(&pixels[static_cast<size_t>(row) * rowLength], rowLength, &m_pixels[OffsetOf(left, top + row)]);
    // An end of 0 means that no row is stale, and the first row then has no meaning. Otherwise
    // both writes are joined into one range, with the rows between them.
    m_firstStaleRow = m_endOfStaleRows > 0 ? std::min(m_firstStaleRow, top) : top;
    m_endOfStaleRows = std::max(m_endOfStaleRows, bottom);
}

void Texture::Destroy()
{
    // Repaint has to come before the flag is set, since it does nothing for a destroyed texture.
    Repaint({});
    m_isDestroyed = true;
}

Bytes Texture::AllRows() const
{
    // The stored rows may stop short of the page's height, and what follows them stays zero.
    Bytes pixels(ByteCount());
    std::ranges::copy(m_pixels, pixels.begin());
    return pixels;
}

size_t Texture::ByteCount() const
{
    return OffsetOf(0, Height());
}

void Texture::MarkWrittenRowsAsStale()
{
    // Counts whole stored rows: 2048 bytes of coverage at a width of 256 make 8. The check for
    // empty pixels also avoids dividing by zero when the width is 0.
    m_firstStaleRow = 0;
    m_endOfStaleRows = m_pixels.empty() ? 0 : static_cast<int>(m_pixels.size() / OffsetOf(0, 1));
}

size_t Texture::OffsetOf(int x, int y) const
{
    auto const pixel = static_cast<size_t>(y) * static_cast<size_t>(Width()) + static_cast<size_t>(x);
    return m_format == TextureFormat::Color ? pixel * 4 : pixel;
}

}
