#include "engine/drawing/Graphic.h"

#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(Graphic);

void Graphic::SetColour(Color colour)
{
    Change(m_colour, colour);
}

void Graphic::SetTint(Color tint)
{
    Change(m_tint, tint);
}

void Graphic::SetMaterial(std::shared_ptr<Material> material)
{
    Change(m_material, std::move(material));
}

void Graphic::Draw(Renderer& renderer)
{
    Paint(renderer);
}

void Graphic::Invalidate()
{
    Node().InvalidateDrawing();
}

}
