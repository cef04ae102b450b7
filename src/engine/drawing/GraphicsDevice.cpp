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

// True when the batch shows its picture at less than two thirds of its size.
bool ShrinksPicture(DrawList const& list, Batch const& batch)
{
    auto const area = [](Vec2 a, Vec2 b, Vec2 c) { return std::abs((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X)); };
    auto const size = batch.Picture->Size().ToVec2();
    for (auto index = batch.FirstIndex; index < batch.FirstIndex + batch.IndexCount; index += 3)
    {
        auto const& a = list.Vertices[list.Indices[index]];
        auto const& b = list.Vertices[list.Indices[index + 1]];
        auto const& c = list.Vertices[list.Indices[index + 2]];
        if (a.PictureShare > 0 && area(a.Position, b.Position, c.Position) * 9 < area(a.Uv, b.Uv, c.Uv) * size.X * size.Y * 4)
            return true;
    }
    return false;
}

struct OpenDevice
{
    std::optional<GraphicsDevice> Device;
};

GLuint MakeTexture(GLint minification)
{
    GLuint name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, minification);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, minification == GL_NEAREST ? GL_NEAREST : GL_LINEAR);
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

// Colour and stencil to draw on.
class GraphicsDevice::Surface
{
public:
    explicit Surface(PixelSize size)
        : m_size(size)
        , m_texture(MakeTexture(GL_NEAREST))
    {
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.Width, size.Height);
        m_framebuffer = MakeFramebuffer(m_texture);
        glGenRenderbuffers(1, &m_stencil);
        glBindRenderbuffer(GL_RENDERBUFFER, m_stencil);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, size.Width, size.Height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, m_stencil);
    }

    Surface(Surface const&) = delete;
    Surface& operator=(Surface const&) = delete;

    ~Surface()
    {
        glDeleteFramebuffers(1, &m_framebuffer);
        glDeleteRenderbuffers(1, &m_stencil);
        glDeleteTextures(1, &m_texture);
    }

    PixelSize Size() const { return m_size; }
    GLuint Picture() const { return m_texture; }
    GLuint Framebuffer() const { return m_framebuffer; }

private:
    PixelSize m_size;
    GLuint m_texture = 0;
    GLuint m_framebuffer = 0;
    GLuint m_stencil = 0;
};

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

void GraphicsDevice::DrawToWindow(DrawList const& list, PixelSize window)
{
    if (list.Size == window)
    {
        Run(list, 0);
        return;
    }
    auto const source = Sized(m_smallScreen, list.Size).Framebuffer();
    Run(list, source);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    Clear(Rect::FromCorners({}, window.ToVec2()), Color::Black(), 0);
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
    Run(list, surface.Framebuffer());

    auto pixels = ReadFramebuffer(list.Size);
    auto const stride = static_cast<ptrdiff_t>(list.Size.Width) * 4;
    for (auto top = pixels.data(), bottom = pixels.data() + pixels.size() - stride; top < bottom; top += stride, bottom -= stride)
        std::swap_ranges(top, top + stride, bottom);
    return {list.Size, std::move(pixels)};
}

size_t GraphicsDevice::TextureBytes() const
{
    size_t bytes = 0;
    for (auto const& [texture, held] : m_textures)
        bytes += texture->BytesOnDevice();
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

void GraphicsDevice::Run(DrawList const& list, unsigned framebuffer)
{
    MakeRoomFor(list);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glBindTexture(GL_TEXTURE_2D, 0);
    glViewport(0, 0, list.Size.Width, list.Size.Height);
    Clear(Rect::FromCorners({}, list.Size.ToVec2()), list.Background, 0);
    Upload(GL_ARRAY_BUFFER, list.Vertices);
    Upload(GL_ELEMENT_ARRAY_BUFFER, list.Indices);

    // Each is as large as the screen, and most screens fade only for a moment.
    if (std::ranges::count(list.Batches, Batch::Kind::BeginGroup, &Batch::Does) == 0)
        m_groupSurfaces.clear();

    size_t depth = 0;
    for (auto const& batch : list.Batches)
    {
        if (batch.Does == Batch::Kind::BeginGroup)
        {
            m_groupSurfaces.resize(std::max(m_groupSurfaces.size(), depth + 1));
            glBindFramebuffer(GL_FRAMEBUFFER, Sized(m_groupSurfaces[depth++], list.Size).Framebuffer());
            glBindTexture(GL_TEXTURE_2D, 0);
            Clear(batch.Clip.Bounds, Color::Clear(), batch.Stencil.Reference);
            continue;
        }
        if (batch.Does == Batch::Kind::EndGroup)
        {
            glBindTexture(GL_TEXTURE_2D, m_groupSurfaces[--depth]->Picture());
            glBindFramebuffer(GL_FRAMEBUFFER, depth == 0 ? framebuffer : m_groupSurfaces[depth - 1]->Framebuffer());
        }
        else if (batch.Picture)
        {
            if (batch.Picture->IsDestroyed())
                continue;
            Bind(*batch.Picture);
            if (m_textures.at(batch.Picture.get()).AwaitsMipmaps && ShrinksPicture(list, batch))
                MakeMipmaps(*batch.Picture);
        }
        ShaderFor(batch.PixelEffect.get()).Use(batch, list.Size);
        SetBlend(batch.Blend);
        SetStencil(batch.Stencil);
        SetScissor(batch.Clip.Bounds);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.IndexCount), GL_UNSIGNED_INT,
            reinterpret_cast<void const*>(batch.FirstIndex * sizeof(uint32_t)));
    }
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
        bytes += texture->BytesOnDevice();
    std::multimap<uint64_t, Texture*> byLastRun;
    for (auto const& [texture, held] : m_textures)
    {
        if (!texture->m_packedPixels)
            continue;
        bytes += texture->BytesOnDevice();
        byLastRun.emplace(held.LastRun, texture);
    }
    for (auto const& [lastRun, texture] : byLastRun)
    {
        if (bytes <= textureBudget || lastRun == m_runCount)
            return;
        bytes -= texture->BytesOnDevice();
        Forget(*texture);
    }
}

GraphicsDevice::Surface const& GraphicsDevice::Sized(std::unique_ptr<Surface>& surface, PixelSize size)
{
    if (!surface || surface->Size() != size)
        surface = std::make_unique<Surface>(size);
    return *surface;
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
    // A large picture is mostly made for the size at which it shows, and its mipmaps would only take room.
    auto const awaitsMipmaps = !texture.m_isPage && !texture.m_packedPixels && texture.BytesOnDevice() > largeTextureBytes;
    auto const needsMipmaps = !texture.m_isPage && !awaitsMipmaps;
    m_textures[&texture] = {MakeTexture(needsMipmaps ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR), m_runCount, awaitsMipmaps};
    texture.m_device = this;
    texture.m_firstStaleRow = texture.m_endOfStaleRows = 0;

    auto const isCoverage = texture.m_format == TextureFormat::Coverage;
    auto const bitmap = std::exchange(texture.m_bitmap, nullptr);
    auto const rowsOfPage = texture.m_isPage ? texture.AllRows() : Bytes();
    auto const pixels = bitmap ? bitmap->Pixels() : ByteSpan(rowsOfPage);
    glTexImage2D(GL_TEXTURE_2D, 0, isCoverage ? GL_R8 : GL_RGBA8, texture.Width(), texture.Height(), 0, ChannelsOf(texture.m_format),
        GL_UNSIGNED_BYTE, pixels.empty() ? nullptr : pixels.data());
    if (auto const& packed = texture.m_packedPixels)
        packed->UnpackInBands(
            [&](int top, int rowCount, ByteSpan band) { WriteRows(texture.m_format, texture.Width(), top, rowCount, band.data()); });
    if (isCoverage)
    {
        for (GLenum const channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    }
    if (needsMipmaps)
        MakeMipmaps(texture);
}

// The texture must be bound.
void GraphicsDevice::MakeMipmaps(Texture& texture)
{
    m_textures.at(&texture).AwaitsMipmaps = false;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glGenerateMipmap(GL_TEXTURE_2D);

    // The software driver holds on to the textures of work that has piled up, long after they are deleted.
    if (texture.BytesOnDevice() > largeTextureBytes)
        glFinish();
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
