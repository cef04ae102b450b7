#pragma once

#include <memory>
#include <string>

namespace Trellis
{

enum class BlendMode
{
    Normal,
    Multiply,
    Screen,
};

enum class StencilMode
{
    Ignore,
    Write, // Draws, and marks the pixels that it covers.
    Inside, // Draws only on marked pixels.
    OutsideMask, // Draws only outside the nearest Mask above it, instead of inside.
};

// A piece of GLSL ES 3.00 that colours each pixel. It defines
//     vec4 effect(vec2 uv)
// and may use `vec4 picture(vec2 uv)`, what would be drawn there without the effect, and `float time` in seconds. Colours have their alpha
// multiplied in; uv runs from (0, 0) at the picture's upper left to (1, 1).
struct Effect
{
    std::string Name;
    std::string Source;
};

// How something is painted. Copying a material gives an independent one. While an effect that names `time` shows, every frame is drawn.
class Material
{
public:
    explicit Material(std::string name = {}, BlendMode = BlendMode::Normal, StencilMode = StencilMode::Ignore);
    explicit Material(Effect);

    std::string const& Name() const { return m_name; }
    BlendMode Blend() const { return m_blend; }

    StencilMode Stencil() const { return m_stencil; }
    void SetStencil(StencilMode);

    std::shared_ptr<Effect const> const& PixelEffect() const { return m_effect; }

    // Whoever still holds the material draws nothing.
    void Destroy();
    bool IsDestroyed() const { return m_isDestroyed; }

private:
    std::string m_name;
    BlendMode m_blend = BlendMode::Normal;
    StencilMode m_stencil = StencilMode::Ignore;
    std::shared_ptr<Effect const> m_effect;
    bool m_isDestroyed = false;
};

}
