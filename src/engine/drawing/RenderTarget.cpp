/*
 * Records drawing in its own snapshot renderer, and has the graphics device turn the recorded list
 * into a bitmap when the pixels are read.
 */
#include "engine/drawing/RenderTarget.h"

#include "engine/drawing/GraphicsDevice.h"

namespace Trellis
{

RenderTarget::RenderTarget(PixelSize size, Color background)
{
    m_renderer.SetSnapshot(true);
    m_renderer.Begin(size, background);
}

void RenderTarget::Frame(Rect view)
{
    m_renderer.SetTransform(MapOnto(view, Rect::FromCorners({}, m_renderer.List().Size.ToVec2())));
}

Bitmap RenderTarget::ReadPixels() const
{
    return GraphicsDevice::Current().DrawToBitmap(m_renderer.List());
}

}
