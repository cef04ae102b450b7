#pragma once

#include "core/Namespaces.h"
#include "core/extensions/ColorExtensions.h"
#include "engine/drawing/Graphic.h"
#include "engine/drawing/SpriteRenderer.h"

namespace Corvelle
{

// These two do nothing for a missing or destroyed graphic.
inline void SetColor(Ref<Graphic> const& graphic, Color colour)
{
    if (graphic)
        graphic->SetColour(colour);
}

inline void SetColorA(Ref<Graphic> const& graphic, float alpha)
{
    if (graphic)
        graphic->SetAlpha(alpha);
}

inline void SetColorR(SpriteRenderer& renderer, float red)
{
    renderer.SetColour(WithR(renderer.Colour(), red));
}

inline void SetColorG(SpriteRenderer& renderer, float green)
{
    renderer.SetColour(WithG(renderer.Colour(), green));
}

inline void SetColorB(SpriteRenderer& renderer, float blue)
{
    renderer.SetColour(WithB(renderer.Colour(), blue));
}

inline void SetColorA(SpriteRenderer& renderer, float alpha)
{
    renderer.SetColour(renderer.Colour().WithAlpha(alpha));
}

// Keeps the renderer's alpha.
inline void SetColorRGB(SpriteRenderer& renderer, Color colour)
{
    renderer.SetColour(colour.WithAlpha(renderer.Colour().A));
}

}
