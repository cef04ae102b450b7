/*
 * Holds how something is painted, and asks the scene to draw again when its stencil mode changes
 * or it is destroyed.
 */
#include "engine/drawing/Material.h"

#include "engine/objects/Scene.h"

#include <utility>

namespace Trellis
{

Material::Material(std::string name, BlendMode blend, StencilMode stencil)
    : m_name(std::move(name))
    , m_blend(blend)
    , m_stencil(stencil)
{
}

Material::Material(Effect effect)
    : m_name(effect.Name)
    , m_effect(std::make_shared<Effect const>(std::move(effect)))
{
}

void Material::SetStencil(StencilMode mode)
{
    // Setting the mode that is already there causes no new drawing.
    if (std::exchange(m_stencil, mode) != mode)
        Scene::InvalidateDrawing();
}

void Material::Destroy()
{
    m_isDestroyed = true;
    m_effect = nullptr;
    Scene::InvalidateDrawing();
}

}
