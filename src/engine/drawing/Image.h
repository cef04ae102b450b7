#pragma once

#include "engine/base/Enum.h"
#include "engine/drawing/Graphic.h"
#include "engine/drawing/Sprite.h"

namespace Trellis
{

// The edge from which a partly filled image grows.
TRELLIS_ENUM(FillOrigin, uint8_t, Left, Right, Bottom, Top);

// A box of one colour, or a sprite tinted by it.
class Image : public Graphic
{
public:
    std::shared_ptr<Sprite> const& GetSprite() const { return m_sprite; }
    void SetSprite(std::shared_ptr<Sprite>);

    Corners Radius() const { return m_radius; }
    void SetRadius(Corners radius) { Change(m_radius, radius); }
    void SetOutline(Color colour) { Change(m_outline, colour); }

    // The share of the image that shows, from 0 to 1.
    float FillAmount() const { return m_fillAmount; }
    void SetFillAmount(float amount) { Change(m_fillAmount, Clamp01(amount)); }

    std::optional<float> MeasureWidth() override;
    std::optional<float> MeasureHeight(float width) override;
    void Draw(Renderer&) override;
    void Paint(Renderer&) override;

private:
    void PaintWhole(Renderer&) const;
    std::optional<Vec2> NaturalSize() const;

    std::shared_ptr<Sprite> m_sprite;
    Corners m_radius;
    Color m_outline = Color::Clear();
    float m_outlineWidth = 2;
    bool m_shadow = false;
    Insets m_slice;
    bool m_keepAspect = false;
    float m_fillAmount = 1;
    FillOrigin m_fillFrom = FillOrigin::Left;

    // Taking the sprite away leaves nothing, not a box of the tint.
    bool m_isBlank = false;

    TRELLIS_DESCRIBE(Image, m_sprite, m_radius, m_outline, m_outlineWidth, m_shadow, m_slice, m_keepAspect, m_fillAmount, m_fillFrom)
};

}
