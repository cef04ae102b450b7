#include "engine/drawing/RawImage.h"

#include "engine/drawing/Renderer.h"
#include "engine/drawing/Texture.h"
#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(RawImage);

std::shared_ptr<Texture> RawImage::GetTexture() const
{
    return IsAlive(m_texture) ? m_texture : nullptr;
}

void RawImage::Paint(Renderer& renderer)
{
    auto const rect = Node().LocalRect();
    if (!m_texture || rect.IsEmpty())
        return;
    auto const uv = m_cover ? CentredUv(rect.Width / rect.Height, m_texture->Size().ToVec2()) : wholeTexture;
    renderer.DrawPicture(rect, *m_texture, uv, {ShownColour(), m_radius}, GetMaterial().get());
}

Rect CentredUv(float aspectRatio, Vec2 textureSize)
{
    if (textureSize.X <= 0 || textureSize.Y <= 0 || aspectRatio <= 0)
        return wholeTexture;
    auto const share = aspectRatio * textureSize.Y / textureSize.X;
    return share <= 1 ? Rect{(1 - share) / 2, 0, share, 1} : Rect{0, (1 - 1 / share) / 2, 1, 1 / share};
}

}
