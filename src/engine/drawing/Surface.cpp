/*
 * Makes and frees the OpenGL ES objects of an offscreen surface, and keeps spare surfaces for
 * reuse. A surface goes from Take to its user and comes back through GiveBack, which restarts the
 * time that DropUnused measures. Making and destroying surfaces calls OpenGL, so the context must
 * be current for both.
 */
#include "engine/drawing/Surface.h"

#include "engine/tasks/Frame.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace Trellis
{

namespace
{

constexpr double secondsKept = 5;

}

Surface::Surface(PixelSize size, Rows rows, bool hasStencil)
    : m_size(size)
    , m_rows(rows)
{
    glGenTextures(1, &m_picture);
    glBindTexture(GL_TEXTURE_2D, m_picture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.Width, size.Height);

    // The constructor leaves its framebuffer, texture and renderbuffer bound, so the caller has to
    // bind again what it was using.
    glGenFramebuffers(1, &m_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, m_framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_picture, 0);

    if (!hasStencil)
        return;
    glGenRenderbuffers(1, &m_stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, m_stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, size.Width, size.Height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, m_stencil);
}

Surface::~Surface()
{
    // OpenGL ignores the name 0 here, which covers a surface without a stencil and one whose
    // picture was released.
    glDeleteFramebuffers(1, &m_framebuffer);
    glDeleteRenderbuffers(1, &m_stencil);
    glDeleteTextures(1, &m_picture);
}

Rect Surface::Place(Rect part) const
{
    // In a surface 100 high, a part whose Top is 30 begins at row 70 when the rows count from
    // above.
    return IsUpsideDown() ? Rect{part.X, static_cast<float>(m_size.Height) - part.Top(), part.Width, part.Height} : part;
}

std::unique_ptr<Surface> SpareSurfaces::Take(PixelSize size)
{
    // Asking for one size frees the spares of every other, so taking two sizes in turn makes new
    // surfaces each time.
    std::erase_if(m_surfaces, [size](auto const& surface) { return surface->Size() != size; });
    if (m_surfaces.empty())
        return std::make_unique<Surface>(size);
    auto surface = std::move(m_surfaces.back());
    m_surfaces.pop_back();
    return surface;
}

void SpareSurfaces::GiveBack(std::unique_ptr<Surface> surface)
{
    m_surfaces.push_back(std::move(surface));
    m_lastUse = Time::UnscaledElapsed();
}

void SpareSurfaces::DropUnused()
{
    if (Time::UnscaledElapsed() - m_lastUse > secondsKept)
        m_surfaces.clear();
}

}
