/*
 * Paints a texture into the component's rectangle, and spreads the first showing of many textures
 * over several frames. Paint asks IsHeldUp, which charges each arriving picture to a budget shared
 * by all; a picture that must wait asks to be drawn again.
 */
#include "engine/drawing/RawImage.h"

#include "engine/base/Shutdown.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Texture.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"

#include <algorithm>
#include <utility>

namespace Trellis
{

TRELLIS_COMPONENT(RawImage);

namespace
{

// Copying pictures to the graphics device takes longer than drawing them: so many pixels at once still leave a smooth frame.
constexpr float arrivingPixelsPerFrame = 400'000;

struct Arrivals
{
    int64_t Frame = -1;
    float Pixels = 0;
};

}

std::shared_ptr<Texture> RawImage::GetTexture() const
{
    return IsAlive(m_texture) ? m_texture : nullptr;
}

// A picture that takes the place of another must not leave a gap.
void RawImage::SetTexture(std::shared_ptr<Texture> texture)
{
    // This must be read before the old texture is replaced.
    m_isArriving = !IsAlive(m_texture);
    Change(m_texture, std::move(texture));
}

void RawImage::Paint(Renderer& renderer)
{
    auto const rect = Node().LocalRect();
    // An empty rectangle leaves here, before its height divides the width.
    if (!m_texture || rect.IsEmpty() || !renderer.IsVisible(rect))
        return;
    if (IsHeldUp(renderer))
        return Node().InvalidateDrawing();
    auto const uv = m_cover ? CentredUv(rect.Width / rect.Height, m_texture->Size().ToVec2()) : wholeTexture;
    renderer.DrawPicture(rect, *m_texture, uv, {ShownColour(), m_radius}, GetMaterial().get());
}

bool RawImage::IsHeldUp(Renderer const& renderer)
{
    auto const* const device = GraphicsDevice::Find();
    if (!m_isArriving || !device || renderer.IsSnapshot() || device->Holds(*m_texture))
        return false;
    auto& arrivals = Singleton<Arrivals>();
    // The first arrival in a new frame empties the shared count.
    if (std::exchange(arrivals.Frame, Time::FrameCount()) != Time::FrameCount())
        arrivals.Pixels = 0;
    // The budget is tested before the picture is added, so one larger than the whole budget still
    // gets its turn. After two of 300,000 pixels a third waits.
    if (arrivals.Pixels >= arrivingPixelsPerFrame)
        return true;

    auto const size = m_texture->Size().ToVec2();
    auto const shown = Node().LocalRect().Size() * renderer.PixelScale();
    arrivals.Pixels += std::min(size.X * size.Y, shown.X * shown.Y);
    m_isArriving = false;
    return false;
}

Rect CentredUv(float aspectRatio, Vec2 textureSize)
{
    if (textureSize.X <= 0 || textureSize.Y <= 0 || aspectRatio <= 0)
        return wholeTexture;
    // The share of the texture's width that fits. A square rectangle on a 200 by 100 texture gives
    // 0.5, so the part starts at 0.25; above 1, the height is cut instead.
    auto const share = aspectRatio * textureSize.Y / textureSize.X;
    return share <= 1 ? Rect{(1 - share) / 2, 0, share, 1} : Rect{0, (1 - 1 / share) / 2, 1, 1 / share};
}

}
