/*
 * Turns a component's graphic, or its rectangle, into a stencil mask in Draw and takes it away in
 * DrawAfter.
 */
#include "engine/drawing/Mask.h"

#include "engine/drawing/Graphic.h"
#include "engine/drawing/Renderer.h"
#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(Mask);

void Mask::Draw(Renderer& renderer)
{
    renderer.BeginMask();
    // Shapes are filled with white while a mask is open for shaping, so the empty style still
    // covers the rectangle.
    if (auto const graphic = Node().Find<Graphic>())
        graphic->Paint(renderer);
    else
        renderer.DrawBox(Node().LocalRect(), {});
    renderer.EndMask();
}

void Mask::DrawAfter(Renderer& renderer)
{
    renderer.PopMask();
}

void Mask::OnCreated()
{
    if (auto const graphic = Node().Find<Graphic>(); graphic && !m_showGraphic)
        graphic->SetEnabled(false);
}

}
