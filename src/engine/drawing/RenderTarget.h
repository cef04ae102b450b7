#pragma once

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Renderer.h"

namespace Trellis
{

// A picture that is drawn off the screen and read back. Without a window it opens an off-screen device by itself.
class RenderTarget
{
public:
    explicit RenderTarget(PixelSize, Color background = Color::Clear());

    // Its space starts as the target's pixels, counted from the lower left corner.
    Renderer& Painter() { return m_renderer; }
    // Makes this rectangle of the painter's space fill the target.
    void Frame(Rect view);

    Bitmap ReadPixels() const;

private:
    Renderer m_renderer;
};

}
