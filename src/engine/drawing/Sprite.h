#pragma once

#include "engine/drawing/Shapes.h"

#include <memory>
#include <string_view>

namespace Trellis
{

class Material;
class Renderer;
class Texture;
class VectorPicture;

// A picture with a size of its own: a texture, or a drawing that is rasterised at the size at which it is shown.
class Sprite
{
public:
    explicit Sprite(std::shared_ptr<Texture>);
    explicit Sprite(std::shared_ptr<VectorPicture>);

    // The built-in SVG or PNG at a path without its ending, such as "Icons/back". Null when there is none; a broken one is logged too.
    static std::shared_ptr<Sprite> Load(std::string_view path);

    std::string_view Name() const;
    Vec2 Size() const;

    void Draw(Renderer&, Rect, BoxStyle const& = {}, Material const* = nullptr) const;
    // The borders keep their size, and only what lies between them stretches.
    void DrawSliced(Renderer&, Rect, Insets borders, Color, Material const* = nullptr) const;

    // Whoever still holds the sprite draws nothing. Its texture lives on.
    void Destroy();
    bool IsDestroyed() const { return !m_texture && !m_drawing; }

private:
    std::shared_ptr<Texture> m_texture;
    std::shared_ptr<VectorPicture> m_drawing;
};

// A path as Load takes it, or "none".
bool ParseAttribute(std::string_view, std::shared_ptr<Sprite>&);

}
