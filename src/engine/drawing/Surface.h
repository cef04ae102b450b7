#pragma once

#include "engine/base/Geometry.h"

#include <memory>
#include <utility>
#include <vector>

namespace Trellis
{

// Colour, and mostly a stencil, to draw on in the memory of the graphics device.
class Surface
{
public:
    enum class Rows
    {
        FromBelow,
        FromAbove, // As textures have them.
    };

    explicit Surface(PixelSize, Rows = Rows::FromBelow, bool hasStencil = true);
    Surface(Surface const&) = delete;
    Surface& operator=(Surface const&) = delete;
    ~Surface();

    PixelSize Size() const { return m_size; }
    bool IsUpsideDown() const { return m_rows == Rows::FromAbove; }
    // Where a part of the picture lies in the device's memory, which counts from the first row.
    Rect Place(Rect) const;
    unsigned Picture() const { return m_picture; }
    unsigned Framebuffer() const { return m_framebuffer; }
    // The caller deletes it.
    unsigned ReleasePicture() { return std::exchange(m_picture, 0); }

private:
    PixelSize m_size;
    Rows m_rows;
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
