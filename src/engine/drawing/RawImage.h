#pragma once

#include "engine/drawing/Graphic.h"
#include "engine/drawing/Shapes.h"

namespace Trellis
{

class Texture;

// Shows a texture that arrives at run time, and nothing while it has none. When many arrive at once, the later ones show a few frames
// later.
class RawImage : public Graphic
{
public:
    // Null once the texture is destroyed.
    std::shared_ptr<Texture> GetTexture() const;
    void SetTexture(std::shared_ptr<Texture>);

    void SetRadius(Corners radius) { Change(m_radius, radius); }

    void Paint(Renderer&) override;

private:
    bool IsHeldUp(Renderer const&);

    std::shared_ptr<Texture> m_texture;
    bool m_isArriving = false;
    Corners m_radius;
    bool m_cover = false; // Shows the middle of the texture that has the shape of the rectangle, instead of stretching it.

    TRELLIS_DESCRIBE(RawImage, m_radius, m_cover)
};

// The largest centred part of a texture that has this ratio of width to height.
Rect CentredUv(float aspectRatio, Vec2 textureSize);

}
