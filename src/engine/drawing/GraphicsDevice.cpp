/*
 * Turns a DrawList into GL calls. DrawToWindow, DrawToBitmap and Paint pick a surface for Run,
 * which paints pictures that are still recordings, makes room for textures, uploads the geometry
 * and draws the batches in order, with groups going through spare surfaces. The calls share GL
 * state: the two buffers stay bound and the scissor test stays on, so whatever clears, draws or
 * blits must set the scissor first.
 */
#include "engine/drawing/GraphicsDevice.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/GlContext.h"
#include "engine/drawing/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <utility>

namespace Trellis
{

namespace
{

struct OpenDevice
{
    std::optional<GraphicsDevice> Device;
};

void SetScissor(Rect area)
{
    // GL rejects a negative size, so an area turned inside out becomes an empty one.
    glScissor(static_cast<GLint>(area.X), static_cast<GLint>(area.Y), static_cast<GLsizei>(std::max(0.0f, area.Width)),
        static_cast<GLsizei>(std::max(0.0f, area.Height)));
}

Rect WholeOf(PixelSize size)
{
    return Rect::FromCorners({}, size.ToVec2());
}

void Clear(Rect area, Color colour, uint8_t stencil)
{
    // glClear obeys the scissor and the write masks, and SetStencil may have left the colours
    // masked off, so these are set first.
    SetScissor(area);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glStencilMask(0xFF);
    // Surfaces hold premultiplied colours: white at alpha 0.5 clears to 0.5 in each channel.
    glClearColor(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A);
    glClearStencil(stencil);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void SetBlend(BlendMode mode)
{
    // Sources count as premultiplied. Normal puts half-opaque white over 0.2 as 0.5 + 0.2 * 0.5 =
    // 0.6. Multiply leaves the target's alpha alone.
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
    // A shape that enters or leaves a mask changes the stencil and no colour. The colour mask is
    // set ahead of the early return, so that an ordinary batch after such a shape gets its colours
    // back.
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
    // The names are not kept, as both buffers stay bound and Upload refills them. They come before
    // DescribeVertices because GL ties vertex attributes to the array buffer bound at that time.
    for (GLenum const kind : {GL_ARRAY_BUFFER, GL_ELEMENT_ARRAY_BUFFER})
    {
        GLuint buffer = 0;
        glGenBuffers(1, &buffer);
        glBindBuffer(kind, buffer);
    }
    Shader::DescribeVertices();
    // Rows have no padding. With GL's default alignment of 4, a row of 5 one-byte pixels would be
    // read as 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glDisable(GL_DITHER);
    glEnable(GL_BLEND);
    glEnable(GL_SCISSOR_TEST);
}

// What lives in the context goes with it.
GraphicsDevice::~GraphicsDevice()
{
    // Forget erases the entry, so the loop ends, and clears the pointer to this device in a
    // texture that may outlive it.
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
    // A blit obeys the scissor, which Run left at its last batch.
    SetScissor(WholeOf(window));
    if (list.Size != window)
        Clear(WholeOf(window), Color::Black(), 0);
    auto const [width, height] = list.Size;
    auto const left = (window.Width - width) / 2;
    auto const bottom = (window.Height - height) / 2;
    glBlitFramebuffer(0, 0, width, height, left, bottom, left + width, bottom + height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void GraphicsDevice::Paint(Texture& texture)
{
    // Run calls this for the picture of each batch that has one. Taking the recording out first
    // means that a picture used by ten batches is drawn once.
    auto const drawing = std::exchange(texture.m_drawing, nullptr);
    if (!drawing)
        return;
    Surface surface(drawing->Size, Surface::Rows::FromAbove, drawing->UsesStencil());
    Run(*drawing, surface, WholeOf(drawing->Size));
    Adopt(texture, surface.ReleasePicture());

    // Until the driver has begun, it holds on to all that takes part.
    glFlush();
}

Bitmap GraphicsDevice::DrawToBitmap(DrawList const& list)
{
    if (list.Size.Width < 1 || list.Size.Height < 1)
        return {};
    Surface const surface(list.Size, Surface::Rows::FromBelow, list.UsesStencil());
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error(fmt::format("a picture of {} x {} pixels cannot be drawn", list.Size.Width, list.Size.Height));
    Run(list, surface, WholeOf(list.Size));

    Bytes pixels(static_cast<size_t>(list.Size.Width) * static_cast<size_t>(list.Size.Height) * 4);
    glReadPixels(0, 0, list.Size.Width, list.Size.Height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    auto const stride = static_cast<ptrdiff_t>(list.Size.Width) * 4;
    // glReadPixels delivers the bottom row first, so rows are swapped from both ends inwards. Of
    // three rows the outer two change places and the middle one stays.
    for (auto top = pixels.data(), bottom = pixels.data() + pixels.size() - stride; top < bottom; top += stride, bottom -= stride)
        std::swap_ranges(top, top + stride, bottom);
    return {list.Size, std::move(pixels)};
}

void GraphicsDevice::Run(DrawList const& list, Surface const& target, Rect area)
{
    // These are drawn through the same buffers, so they come first.
    for (auto const& batch : list.Batches)
    {
        if (batch.Picture)
            Paint(*batch.Picture);
    }
    MakeRoomFor(list);
    glBindFramebuffer(GL_FRAMEBUFFER, target.Framebuffer());
    // A picture left bound could belong to a surface that is now drawn into, and GL leaves the
    // result of that undefined.
    glBindTexture(GL_TEXTURE_2D, 0);
    glViewport(0, 0, list.Size.Width, list.Size.Height);
    Clear(target.Place(area), list.Background, 0);
    Upload(GL_ARRAY_BUFFER, list.Vertices);
    Upload(GL_ELEMENT_ARRAY_BUFFER, list.Indices);

    std::vector<std::unique_ptr<Surface>> groups;
    std::unique_ptr<Surface> finishedGroup;
    for (auto const& batch : list.Batches)
    {
        auto const shownArea = batch.Clip.Bounds.Intersection(area);
        if (batch.Does == Batch::Kind::BeginGroup)
        {
            // The surface has the size of the list, so the viewport set above still fits. Its
            // stencil is filled with the batch's reference, which tests inside the group then
            // start from.
            groups.push_back(m_spareSurfaces.Take(list.Size));
            glBindFramebuffer(GL_FRAMEBUFFER, groups.back()->Framebuffer());
            glBindTexture(GL_TEXTURE_2D, 0);
            Clear(shownArea, Color::Clear(), batch.Stencil.Reference);
            continue;
        }
        if (batch.Does == Batch::Kind::EndGroup)
        {
            // This precedes the test for an empty area because a group must leave the stack even
            // when nothing of it shows. A list must pair ends with beginnings, since back() needs
            // an entry.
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
            Bind(*batch.Picture, HalvingsOf(list, batch));
        }
        auto const& surface = groups.empty() ? target : *groups.back();
        ShaderFor(batch.PixelEffect.get()).Use(batch, surface);
        SetBlend(batch.Blend);
        SetStencil(batch.Stencil);
        SetScissor(surface.Place(shownArea));
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.IndexCount), GL_UNSIGNED_INT,
            reinterpret_cast<void const*>(batch.FirstIndex * sizeof(uint32_t)));
        // The draw above read the group's picture, so its surface can serve another group from
        // here on.
        if (finishedGroup)
            m_spareSurfaces.GiveBack(std::move(finishedGroup));
    }
    m_spareSurfaces.DropUnused();
}

Shader const& GraphicsDevice::ShaderFor(Effect const* effect)
{
    if (!effect)
        return m_plainShader;
    // The entry exists before compiling starts. If that throws, it stays empty, so the error is
    // logged once and later batches with this source get the plain shader.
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
