/*
 * Draws a sprite or a plain box into the node's rectangle, and reports a natural size to the
 * layout. Draw adds the shadow, Paint clips to the filled part, and PaintWhole chooses between a
 * whole sprite, a sliced one, a box and nothing.
 */
#include "engine/drawing/Image.h"

#include "engine/drawing/Renderer.h"
#include "engine/drawing/Sprite.h"
#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(Image);

namespace
{

// The look has one shadow.
constexpr float shadowDrop = 16;
constexpr float shadowBlur = 48;
constexpr float shadowOpacity = 0.5f;

Rect FilledPart(Rect rect, FillOrigin origin, float amount)
{
    // At an amount of 0.25 from the left, a width of 200 hides 150 on the right.
    auto const hidden = rect.Size() * (1 - amount);
    switch (origin)
    {
    case FillOrigin::Left: return rect.Inset({.Right = hidden.X});
    case FillOrigin::Right: return rect.Inset({.Left = hidden.X});
    case FillOrigin::Bottom: return rect.Inset({.Top = hidden.Y});
    case FillOrigin::Top: return rect.Inset({.Bottom = hidden.Y});
    }
    return rect;
}

Rect FittedInto(Rect rect, Vec2 size)
{
    // The smaller ratio wins: 50 x 50 in 200 x 100 is scaled by 2, giving 100 x 100 in the centre.
    auto const half = size * std::min(rect.Width / size.X, rect.Height / size.Y) / 2;
    return Rect::FromCorners(rect.Center() - half, rect.Center() + half);
}

}

void Image::SetSprite(std::shared_ptr<Sprite> sprite)
{
    auto const formerSize = NaturalSize();
    // Setting null marks the image blank, so it draws nothing instead of a box. The test must
    // precede the move, which empties the pointer.
    Change(m_isBlank, !sprite);
    Change(m_sprite, std::move(sprite));
    if (NaturalSize() != formerSize)
        Node().InvalidateLayout();
}

std::optional<float> Image::MeasureWidth()
{
    auto const size = NaturalSize();
    return size ? std::optional(size->X) : std::nullopt;
}

std::optional<float> Image::MeasureHeight(float width)
{
    auto const size = NaturalSize();
    return size ? std::optional(width * size->Y / size->X) : std::nullopt;
}

void Image::Draw(Renderer& renderer)
{
    if (m_shadow)
    {
        // Opposite insets move the rectangle down without resizing it.
        auto const below = Node().LocalRect().Inset({.Top = shadowDrop, .Bottom = -shadowDrop});
        renderer.DrawShadow(below, m_radius, shadowBlur, Color::Black().WithAlpha(shadowOpacity * ShownColour().A));
    }
    Paint(renderer);
}

void Image::Paint(Renderer& renderer)
{
    if (m_fillAmount >= 1)
    {
        PaintWhole(renderer);
        return;
    }
    renderer.PushClip(FilledPart(Node().LocalRect(), m_fillFrom, m_fillAmount));
    PaintWhole(renderer);
    renderer.PopClip();
}

void Image::PaintWhole(Renderer& renderer) const
{
    auto const rect = Node().LocalRect();
    auto const* const material = GetMaterial().get();
    BoxStyle const style{ShownColour(), m_radius, m_outlineWidth, m_outline * Tint()};
    // A natural size implies a sprite, so m_sprite is not null here.
    if (auto const size = NaturalSize())
        m_sprite->Draw(renderer, m_keepAspect ? FittedInto(rect, *size) : rect, style, material);
    else if (m_sprite)
        m_sprite->DrawSliced(renderer, rect, m_slice, style.Fill, material);
    else if (!m_isBlank)
        renderer.DrawBox(rect, style, material);
}

// A sliced sprite is a background of any size.
std::optional<Vec2> Image::NaturalSize() const
{
    // Refusing a width of zero also keeps MeasureHeight from dividing by it.
    if (!m_sprite || m_slice != Insets{} || m_sprite->Size().X <= 0)
        return std::nullopt;
    return m_sprite->Size();
}

}
