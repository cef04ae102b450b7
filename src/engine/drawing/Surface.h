#pragma once

#include "engine/base/Geometry.h"

#include <memory>
#include <vector>

namespace Trellis
{

// Colour and stencil to draw on, in the memory of the graphics device.
class Surface
{
public:
    explicit Surface(PixelSize);
    Surface(Surface const&) = delete;
    Surface& operator=(Surface const&) = delete;
    ~Surface();

    PixelSize Size() const { return m_size; }
    unsigned Picture() const { return m_picture; }
    unsigned Framebuffer() const { return m_framebuffer; }

private:
    PixelSize m_size;
    unsigned m_picture = 0;
    unsigned m_framebuffer = 0;
    unsigned m_stencil = 0;
};

// Fades need surfaces as large as the screen, in frame after frame and again at the next change of screen. Making one costs more than
// drawing on it, so those that are given back stay for some seconds.
class SpareSurfaces
{
public:
    std::unique_ptr<Surface> Take(PixelSize);
    void GiveBack(std::unique_ptr<Surface>);
    void DropUnused();

private:
    std::vector<std::unique_ptr<Surface>> m_surfaces;
    double m_lastUse = 0;
};

}
