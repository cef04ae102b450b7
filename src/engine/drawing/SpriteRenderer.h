/*
 * Holds what Paint needs to show one sprite: the picture, its tint and a material. The setters
 * invalidate the drawing, so changes should go through them.
 */
#pragma once

#include "engine/base/Color.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/StageRenderer.h"

namespace Trellis
{

// Shows a sprite on the stage, with its middle on the object's position.
class SpriteRenderer : public StageRenderer
{
public:
    // The sprite's size is divided by this: one that is 100 wide spans one unit.
    static constexpr float pixelsPerUnit = 100;

    std::shared_ptr<Sprite> const& GetSprite() const { return m_sprite; }
    void SetSprite(std::shared_ptr<Sprite>);
    Color Colour() const { return m_colour; }
    void SetColour(Color);
    std::shared_ptr<Material> const& GetMaterial() const { return m_material; }
    void SetMaterial(std::shared_ptr<Material>);

    void Paint(Renderer&) override;

private:
    std::shared_ptr<Sprite> m_sprite;
    Color m_colour = Color::White();
    // May be null, and Paint then hands Draw a null material.
    std::shared_ptr<Material> m_material;

    TRELLIS_DESCRIBE(SpriteRenderer, m_sprite, m_colour)
};

}
