/*
 * Draws a sprite around the origin of its object's space, and invalidates the drawing when the
 * sprite, the tint or the material is replaced.
 */
#include "engine/drawing/SpriteRenderer.h"

#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(SpriteRenderer);

void SpriteRenderer::SetSprite(std::shared_ptr<Sprite> sprite)
{
    m_sprite = std::move(sprite);
    Node().InvalidateDrawing();
}

void SpriteRenderer::SetColour(Color colour)
{
    if (std::exchange(m_colour, colour) != colour)
        Node().InvalidateDrawing();
}

void SpriteRenderer::SetMaterial(std::shared_ptr<Material> material)
{
    m_material = std::move(material);
    Node().InvalidateDrawing();
}

void SpriteRenderer::Paint(Renderer& renderer)
{
    if (!m_sprite)
        return;
    // A sprite of 200 by 100 reaches from (-1, -0.5) to (1, 0.5).
    auto const half = m_sprite->Size() / pixelsPerUnit / 2;
    m_sprite->Draw(renderer, Rect::FromCorners(-half, half), {.Fill = m_colour}, m_material.get());
}

}
