#include "engine/drawing/GraphicsDevice.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/GlContext.h"
#include "engine/drawing/PackedBitmap.h"
#include "engine/drawing/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <map>
#include <unordered_set>

namespace Trellis
{

namespace
{

constexpr size_t largeTextureBytes = 4 << 20;

// Down to half its size, a picture looks as good without mipmaps and stays sharper.
bool NeedsMipmaps(DrawList const& list, Batch const& batch)
{
    auto const area = [](Vec2 a, Vec2 b, Vec2 c) { return std::abs((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X)); };
    auto const size = batch.Picture->Size().ToVec2();
    for (auto index = batch.FirstIndex; index < batch.FirstIndex + batch.IndexCount; index += 3)
    {
        auto const& a = list.Vertices[list.Indices[index]];
        auto const& b = list.Vertices[list.Indices[index + 1]];
        auto const& c = list.Vertices[list.Indices[index + 2]];
        if (a.PictureShare > 0 && area(a.Position, b.Position, c.Position) * 4 < area(a.Uv, b.Uv, c.Uv) * size.X * size.Y)
            return true;
    }
    return false;
}

void MakeMipmaps(size_t bytes)
{
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glGenerateMipmap(GL_TEXTURE_2D);

    // The software driver holds on to the textures of work that has piled up, long after they are deleted.
    if (bytes > largeTextureBytes)
        glFinish();
}

struct OpenDevice
{
    std::optional<GraphicsDevice> Device;
};

GLuint MakeTexture()
{
    GLuint name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return name;
}

GLenum ChannelsOf(TextureFormat format)
{
    return format == TextureFormat::Coverage ? GL_RED : GL_RGBA;
}

void WriteRows(TextureFormat format, int width, int top, int rowCount, uint8_t const* pixels)
{
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, top, width, rowCount, ChannelsOf(format), GL_UNSIGNED_BYTE, pixels);
}

GLuint MakeFramebuffer(GLuint texture)
{
    GLuint name = 0;
    glGenFramebuffers(1, &name);
    glBindFramebuffer(GL_FRAMEBUFFER, name);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    return name;
}

Bytes ReadFramebuffer(PixelSize size)
{
    Bytes pixels(static_cast<size_t>(size.Width) * static_cast<size_t>(size.Height) * 4);
    glReadPixels(0, 0, size.Width, size.Height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    return pixels;
}

void SetScissor(Rect area)
{
    glScissor(static_cast<GLint>(area.X), static_cast<GLint>(area.Y), static_cast<GLsizei>(std::max(0.0f, area.Width)),
        static_cast<GLsizei>(std::max(0.0f, area.Height)));
}

Rect WholeOf(PixelSize size)
{
    return Rect::FromCorners({}, size.ToVec2());
}

void Clear(Rect area, Color colour, uint8_t stencil)
{
    SetScissor(area);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glStencilMask(0xFF);
    glClearColor(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A);
    glClearStencil(stencil);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void SetBlend(BlendMode mode)
{
    switch (mode)
    {
    case BlendMode::Normal: return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    case BlendMode::Multiply: return glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
    case BlendMode::Screen: return glBlendFuncSeparate(GL_ONE, GL_ONE_MINUS_SRC_COLOR, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }
}

void SetStencil(StencilTest test)
{
    using enum StencilTest::Action;
    auto const shapesMask = test.OnPass == EnterMask || test.OnPass == LeaveMask;
    glColorMask(!shapesMask, !shapesMask, !shapesMask, !shapesMask);
    if (test == StencilTest{})
    {
        glDisable(GL_STENCIL_TEST);
        return;
    }
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_EQUAL, test.Reference, test.ComparedBits);
    glStencilMask(shapesMask ? StencilTest::maskBits : StencilTest::markBits);
    switch (test.OnPass)
    {
    case Keep: return glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    case Mark: return glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    case EnterMask: return glStencilOp(GL_KEEP, GL_KEEP, GL_INCR_WRAP);
    case LeaveMask: return glStencilOp(GL_KEEP, GL_KEEP, GL_DECR_WRAP);
    }
}

template<class T>
void Upload(GLenum buffer, std::vector<T> const& items)
{
    glBufferData(buffer, static_cast<GLsizeiptr>(items.size() * sizeof(T)), items.data(), GL_STREAM_DRAW);
}

}

GraphicsDevice& GraphicsDevice::Open(std::unique_ptr<GlContext> context)
{
    auto& device = Singleton<OpenDevice>().Device;
    if (device)
        throw InvalidOperation("a graphics device is open already");
    return device.emplace(std::move(context));
}

GraphicsDevice& GraphicsDevice::Current()
{
    auto& device = Singleton<OpenDevice>().Device;
    return device ? *device : Open(GlContext::OffScreen());
}

GraphicsDevice* GraphicsDevice::Find()
{
    auto& device = Singleton<OpenDevice>().Device;
    return device ? &*device : nullptr;
}

GraphicsDevice::GraphicsDevice(std::unique_ptr<GlContext> context)
    : m_context(std::move(context))
{
    for (GLenum const kind : {GL_ARRAY_BUFFER, GL_ELEMENT_ARRAY_BUFFER})
    {
        GLuint buffer = 0;
        glGenBuffers(1, &buffer);
        glBindBuffer(kind, buffer);
    }
    Shader::DescribeVertices();
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glDisable(GL_DITHER);
    glEnable(GL_BLEND);
    glEnable(GL_SCISSOR_TEST);
}

// What lives in the context goes with it.
GraphicsDevice::~GraphicsDevice()
{
    while (!m_textures.empty())
        Forget(*m_textures.begin()->first);
}

void GraphicsDevice::DrawToWindow(DrawList const& list, PixelSize window, Rect changedArea)
{
    // A window loses its picture when it shows it, so the last one is kept here.
    if (!m_screen || m_screen->Size() != list.Size)
    {
        m_screen = std::make_unique<Surface>(list.Size);
        changedArea = WholeOf(list.Size);
    }
    Run(list, *m_screen, changedArea);

    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_screen->Framebuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    SetScissor(WholeOf(window));
    if (list.Size != window)
        Clear(WholeOf(window), Color::Black(), 0);
    auto const [width, height] = list.Size;
    auto const left = (window.Width - width) / 2;
    auto const bottom = (window.Height - height) / 2;
    glBlitFramebuffer(0, 0, width, height, left, bottom, left + width, bottom + height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

Bitmap GraphicsDevice::DrawToBitmap(DrawList const& list)
{
    if (list.Size.Width < 1 || list.Size.Height < 1)
        return {};
    Surface const surface(list.Size);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error(fmt::format("a picture of {} x {} pixels cannot be drawn", list.Size.Width, list.Size.Height));
    Run(list, surface, WholeOf(list.Size));

    auto pixels = ReadFramebuffer(list.Size);
    auto const stride = static_cast<ptrdiff_t>(list.Size.Width) * 4;
    for (auto top = pixels.data(), bottom = pixels.data() + pixels.size() - stride; top < bottom; top += stride, bottom -= stride)
        std::swap_ranges(top, top + stride, bottom);
    return {list.Size, std::move(pixels)};
}

// The mipmaps add a third.
size_t GraphicsDevice::BytesOf(Texture const& texture, HeldTexture const& held)
{
    auto const bytes = texture.ByteCount();
    return held.HasMipmaps ? bytes + bytes / 3 : bytes;
}

size_t GraphicsDevice::TextureBytes() const
{
    size_t bytes = 0;
    for (auto const& [texture, held] : m_textures)
        bytes += BytesOf(*texture, held);
    return bytes;
}

Bitmap GraphicsDevice::Read(Texture const& texture) const
{
    auto const framebuffer = MakeFramebuffer(m_textures.at(const_cast<Texture*>(&texture)).Name);
    auto pixels = ReadFramebuffer(texture.Size());
    glDeleteFramebuffers(1, &framebuffer);
    return {texture.Size(), std::move(pixels)};
}

void GraphicsDevice::Forget(Texture& texture)
{
    glDeleteTextures(1, &m_textures.at(&texture).Name);
    m_textures.erase(&texture);
    texture.m_device = nullptr;
}

void GraphicsDevice::Run(DrawList const& list, Surface const& target, Rect area)
{
    // These are drawn through the same buffers, so they come first.
    for (auto const& batch : list.Batches)
    {
        if (batch.Picture && batch.Picture->m_drawing)
            Admit(*batch.Picture);
    }
    MakeRoomFor(list);
    glBindFramebuffer(GL_FRAMEBUFFER, target.Framebuffer());
    glBindTexture(GL_TEXTURE_2D, 0);
    glViewport(0, 0, list.Size.Width, list.Size.Height);
    Clear(area, list.Background, 0);
    Upload(GL_ARRAY_BUFFER, list.Vertices);
    Upload(GL_ELEMENT_ARRAY_BUFFER, list.Indices);

    std::vector<std::unique_ptr<Surface>> groups;
    std::unique_ptr<Surface> finishedGroup;
    for (auto const& batch : list.Batches)
    {
        auto const shownArea = batch.Clip.Bounds.Intersection(area);
        if (batch.Does == Batch::Kind::BeginGroup)
        {
            groups.push_back(m_spareSurfaces.Take(list.Size));
            glBindFramebuffer(GL_FRAMEBUFFER, groups.back()->Framebuffer());
            glBindTexture(GL_TEXTURE_2D, 0);
            Clear(shownArea, Color::Clear(), batch.Stencil.Reference);
            continue;
        }
        if (batch.Does == Batch::Kind::EndGroup)
        {
            finishedGroup = std::move(groups.back());
            groups.pop_back();
            glBindTexture(GL_TEXTURE_2D, finishedGroup->Picture());
            glBindFramebuffer(GL_FRAMEBUFFER, (groups.empty() ? target : *groups.back()).Framebuffer());
        }
        else if (shownArea.IsEmpty())
        {
            continue;
        }
        else if (batch.Picture)
        {
            if (batch.Picture->IsDestroyed())
                continue;
            Bind(*batch.Picture);
            auto& held = m_textures.at(batch.Picture.get());
            if (!held.HasMipmaps && !batch.Picture->m_isPage && NeedsMipmaps(list, batch))
            {
                held.HasMipmaps = true;
                MakeMipmaps(batch.Picture->ByteCount());
            }
        }
        ShaderFor(batch.PixelEffect.get()).Use(batch, list.Size);
        SetBlend(batch.Blend);
        SetStencil(batch.Stencil);
        SetScissor(shownArea);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.IndexCount), GL_UNSIGNED_INT,
            reinterpret_cast<void const*>(batch.FirstIndex * sizeof(uint32_t)));
        if (finishedGroup)
            m_spareSurfaces.GiveBack(std::move(finishedGroup));
    }
    m_spareSurfaces.DropUnused();
}

void GraphicsDevice::MakeRoomFor(DrawList const& list)
{
    ++m_runCount;
    std::unordered_set<Texture const*> arriving;
    for (auto const& batch : list.Batches)
    {
        if (auto const held = m_textures.find(batch.Picture.get()); held != m_textures.end())
            held->second.LastRun = m_runCount;
        else if (batch.Picture && batch.Picture->m_packedPixels)
            arriving.insert(batch.Picture.get());
    }
    if (arriving.empty())
        return;

    size_t bytes = 0;
    for (auto const* const texture : arriving)
        bytes += texture->ByteCount();
    std::multimap<uint64_t, Texture*> byLastRun;
    for (auto const& [texture, held] : m_textures)
    {
        if (!texture->m_packedPixels)
            continue;
        bytes += BytesOf(*texture, held);
        byLastRun.emplace(held.LastRun, texture);
    }
    for (auto const& [lastRun, texture] : byLastRun)
    {
        if (bytes <= textureBudget || lastRun == m_runCount)
            return;
        bytes -= BytesOf(*texture, m_textures.at(texture));
        Forget(*texture);
    }
}

void GraphicsDevice::Bind(Texture& texture)
{
    if (!texture.m_device)
        Admit(texture);
    glBindTexture(GL_TEXTURE_2D, m_textures.at(&texture).Name);
    if (auto const top = texture.m_firstStaleRow; top < texture.m_endOfStaleRows)
        WriteRows(texture.m_format, texture.Width(), top, texture.m_endOfStaleRows - top, &texture.m_pixels[texture.OffsetOf(0, top)]);
    texture.m_firstStaleRow = texture.m_endOfStaleRows = 0;
}

void GraphicsDevice::Admit(Texture& texture)
{
    auto const name = MakeTexture();
    m_textures[&texture] = {name, m_runCount};
    texture.m_device = this;

    auto const isCoverage = texture.m_format == TextureFormat::Coverage;
    auto const bitmap = std::exchange(texture.m_bitmap, nullptr);
    glTexImage2D(GL_TEXTURE_2D, 0, isCoverage ? GL_R8 : GL_RGBA8, texture.Width(), texture.Height(), 0, ChannelsOf(texture.m_format),
        GL_UNSIGNED_BYTE, bitmap ? bitmap->Pixels().data() : nullptr);
    if (isCoverage)
    {
        for (GLenum const channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    }
    texture.MarkWrittenRowsAsStale();
    if (auto const& packed = texture.m_packedPixels)
        packed->UnpackInBands(
            [&](int top, int rowCount, ByteSpan band) { WriteRows(texture.m_format, texture.Width(), top, rowCount, band.data()); });
    if (auto const drawing = std::exchange(texture.m_drawing, nullptr))
        Paint(*drawing, name);
}

// Surfaces count their rows from below, textures from above.
void GraphicsDevice::Paint(DrawList const& drawing, unsigned texture)
{
    auto surface = m_spareSurfaces.Take(drawing.Size);
    Run(drawing, *surface, WholeOf(drawing.Size));
    auto const framebuffer = MakeFramebuffer(texture);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, surface->Framebuffer());
    auto const [width, height] = drawing.Size;
    SetScissor(WholeOf(drawing.Size));
    glBlitFramebuffer(0, 0, width, height, 0, height, width, 0, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glDeleteFramebuffers(1, &framebuffer);
    m_spareSurfaces.GiveBack(std::move(surface));
}

Shader const& GraphicsDevice::ShaderFor(Effect const* effect)
{
    if (!effect)
        return m_plainShader;
    auto const [entry, isNew] = m_effectShaders.try_emplace(effect->Source);
    try
    {
        if (isNew)
            entry->second.emplace(effect);
    }
    catch (std::runtime_error const& error)
    {
        Log::Error("The effect {} does not compile and is left out: {}", effect->Name, error.what());
    }
    return entry->second ? *entry->second : m_plainShader;
}

}
