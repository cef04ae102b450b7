/*
 * Keeps the GL copies of textures and decides how large they are. Run calls MakeRoomFor once per
 * list, which evicts packed textures that were shown longest ago, and then Bind per picture, which
 * calls Admit when there is no copy. HalvingsOf measures how far a picture is shrunk, so that a
 * copy can be uploaded small or read from a smaller mipmap. An entry in m_textures and the
 * texture's m_device are set and cleared together.
 */
#include "engine/drawing/GraphicsDevice.h"

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/PackedBitmap.h"
#include "engine/drawing/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <map>

namespace Trellis
{

namespace
{

// A colour texture of 1024 x 1024 takes exactly this much and does not yet count as large.
constexpr size_t largeTextureBytes = 4 << 20;

void BindWithFilter(GLuint name)
{
    glBindTexture(GL_TEXTURE_2D, name);
    // Plain GL_LINEAR samples the base level alone, so a texture is complete without mipmaps, and
    // Bind selects a smaller level by moving the base.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

GLenum ChannelsOf(TextureFormat format)
{
    return format == TextureFormat::Coverage ? GL_RED : GL_RGBA;
}

void WriteRows(TextureFormat format, int width, int top, int rowCount, uint8_t const* pixels)
{
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, top, width, rowCount, ChannelsOf(format), GL_UNSIGNED_BYTE, pixels);
}

}

int GraphicsDevice::HalvingsOf(DrawList const& list, Batch const& batch)
{
    // A picture that is shown at almost exactly half its size needs no more than half its pixels.
    constexpr float tolerance = 1.02f;

    // Twice the area of a triangle; the factor cancels out in the ratio below.
    auto const area = [](Vec2 a, Vec2 b, Vec2 c) { return std::abs((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X)); };
    float shownArea = 0;
    float pictureArea = 0;
    for (auto index = batch.FirstIndex; index < batch.FirstIndex + batch.IndexCount; index += 3)
    {
        auto const& a = list.Vertices[list.Indices[index]];
        auto const& b = list.Vertices[list.Indices[index + 1]];
        auto const& c = list.Vertices[list.Indices[index + 2]];
        if (a.PictureShare == 0)
            continue;
        shownArea += area(a.Position, b.Position, c.Position);
        pictureArea += area(a.Uv, b.Uv, c.Uv);
    }
    auto const size = batch.Picture->Size();
    // Picture pixels per shown pixel. A picture of 1024 x 1024 shown at 256 x 256 gives 16 * 1.02
    // = 16.32, whose binary exponent 4 makes 2 halvings. With no shown area the quotient is
    // meaningless, and the return below ignores it.
    auto const shrinkage = pictureArea * static_cast<float>(size.Width) * static_cast<float>(size.Height) / shownArea * tolerance;
    // Keeps the shorter side at one pixel or more: 20 allows 4 halvings, and 20 >> 4 is 1.
    auto const most = std::ilogb(std::max(1, std::min(size.Width, size.Height)));
    return shownArea > 0 && shrinkage >= 4 ? std::min(std::ilogb(shrinkage) / 2, most) : 0;
}

size_t GraphicsDevice::TextureBytes() const
{
    size_t bytes = 0;
    for (auto const& [texture, held] : m_textures)
        bytes += held.Bytes;
    return bytes;
}

Bitmap GraphicsDevice::Read(Texture const& texture) const
{
    auto const size = texture.Size();
    GLuint framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    // OpenGL ES cannot read a texture directly, so it is attached to a passing framebuffer. A
    // texture that is not held makes at() throw.
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_textures.at(const_cast<Texture*>(&texture)).Name, 0);
    Bytes pixels(texture.ByteCount());
    glReadPixels(0, 0, size.Width, size.Height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    glDeleteFramebuffers(1, &framebuffer);
    return {size, std::move(pixels)};
}

void GraphicsDevice::Forget(Texture& texture)
{
    glDeleteTextures(1, &m_textures.at(&texture).Name);
    m_textures.erase(&texture);
    texture.m_device = nullptr;
}

void GraphicsDevice::MakeRoomFor(DrawList const& list)
{
    ++m_runCount;
    std::unordered_map<Texture const*, size_t> arriving;
    for (auto const& batch : list.Batches)
    {
        auto const* const texture = batch.Picture.get();
        if (auto const held = m_textures.find(batch.Picture.get()); held != m_textures.end())
            held->second.LastRun = m_runCount;
        else if (texture && texture->m_packedPixels)
            arriving[texture] = texture->ByteCount() >> (2 * HalvingsOf(list, batch));
    }
    if (arriving.empty())
        return;

    size_t bytes = 0;
    for (auto const& [texture, size] : arriving)
        bytes += size;
    std::multimap<uint64_t, Texture*> byLastRun;
    for (auto const& [texture, held] : m_textures)
    {
        // Packed textures can be unpacked again at need. Others may have given up their pixels on
        // upload, so they are neither counted nor evicted.
        if (!texture->m_packedPixels)
            continue;
        bytes += held.Bytes;
        byLastRun.emplace(held.LastRun, texture);
    }
    for (auto const& [lastRun, texture] : byLastRun)
    {
        // Oldest first: with 36 MiB held and 8 arriving, dropping one of 6 leaves 38, which fits.
        // From the first texture of this run onwards the rest are in use too, so the budget may be
        // exceeded.
        if (bytes <= textureBudget || lastRun == m_runCount)
            return;
        bytes -= m_textures.at(texture).Bytes;
        Forget(*texture);
    }
}

// The picture is taken from the smallest of its sizes that is not smaller than it is shown, so it neither flickers nor blurs.
void GraphicsDevice::Bind(Texture& texture, int halvings)
{
    auto const found = m_textures.find(&texture);
    // The copy has fewer pixels than are needed now. Forgetting it clears m_device, which sends
    // the next line to Admit.
    if (found != m_textures.end() && found->second.Halvings > halvings)
        Forget(texture);
    auto& held = texture.m_device ? m_textures.at(&texture) : Admit(texture, halvings);
    glBindTexture(GL_TEXTURE_2D, held.Name);
    if (auto const top = texture.m_firstStaleRow; top < texture.m_endOfStaleRows)
        WriteRows(texture.m_format, texture.Width(), top, texture.m_endOfStaleRows - top, &texture.m_pixels[texture.OffsetOf(0, top)]);
    texture.m_firstStaleRow = texture.m_endOfStaleRows = 0;
    if (texture.m_isPage)
        return;

    // Levels count from the copy, not the original: a copy halved once and wanted at 3 halvings is
    // read at level 2. Larger copies were not forgotten above, so this is not negative.
    auto const level = halvings - held.Halvings;
    if (level > 0 && !held.HasMipmaps)
    {
        held.HasMipmaps = true;
        glGenerateMipmap(GL_TEXTURE_2D);

        // The software driver holds on to the textures of work that has piled up, long after they are deleted.
        if (held.Bytes > largeTextureBytes)
            glFinish();
        // The smaller levels add 1/4 + 1/16 and so on, about a third.
        held.Bytes += held.Bytes / 3;
    }
    if (std::exchange(held.Level, level) != level)
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_BASE_LEVEL, level);
}

void GraphicsDevice::Adopt(Texture& texture, unsigned picture)
{
    BindWithFilter(picture);
    m_textures[&texture] = {.Name = picture, .LastRun = m_runCount, .Bytes = texture.ByteCount()};
    texture.m_device = this;
}

GraphicsDevice::HeldTexture& GraphicsDevice::Admit(Texture& texture, int halvings)
{
    auto const& packed = texture.m_packedPixels;
    auto const isCoverage = texture.m_format == TextureFormat::Coverage;
    // Without a packed or plain bitmap there is nothing to scale down, so the copy gets its full
    // size.
    auto const dropped = packed || texture.m_bitmap ? halvings : 0;
    PixelSize const size{texture.Width() >> dropped, texture.Height() >> dropped};
    auto const bytes = static_cast<size_t>(size.Width) * static_cast<size_t>(size.Height) * (isCoverage ? 1 : 4);
    GLuint name = 0;
    glGenTextures(1, &name);
    BindWithFilter(name);
    auto& held = m_textures[&texture] = {.Name = name, .LastRun = m_runCount, .Bytes = bytes, .Halvings = dropped};
    texture.m_device = this;

    // One that is shown small may be shown larger later.
    auto bitmap = dropped > 0 ? texture.m_bitmap : std::exchange(texture.m_bitmap, nullptr);
    if (bitmap && dropped > 0)
        bitmap = std::make_shared<Bitmap const>(bitmap->Scaled(size));
    // Null pixels reserve the storage alone; the packed bands below or the stale rows in Bind fill
    // it.
    glTexImage2D(GL_TEXTURE_2D, 0, isCoverage ? GL_R8 : GL_RGBA8, size.Width, size.Height, 0, ChannelsOf(texture.m_format),
        GL_UNSIGNED_BYTE, bitmap ? bitmap->Pixels().data() : nullptr);
    if (isCoverage)
    {
        // One channel answers for all four, so a coverage of 0.5 reads as premultiplied white at
        // half opacity.
        for (GLenum const channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    }
    // The new copy has none of the rows written so far, so Bind must send them after this returns.
    texture.MarkWrittenRowsAsStale();
    if (packed)
        packed->UnpackInBands(
            dropped, [&](int top, int rowCount, ByteSpan band) { WriteRows(texture.m_format, size.Width, top, rowCount, band.data()); });
    return held;
}

}
