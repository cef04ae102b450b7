/*
 * Pushes the object's padded rectangle onto the renderer's clips in Draw and takes it off in
 * DrawAfter, so the two calls must stay paired.
 */
#include "engine/drawing/Clip.h"

#include "engine/drawing/Renderer.h"
#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(Clip);

void Clip::SetPadding(Insets padding)
{
    if (std::exchange(m_clipPadding, padding) != padding)
        Node().InvalidateDrawing();
}

Rect Clip::ClipRect() const
{
    return Node().LocalRect().Inset(m_clipPadding);
}

void Clip::Draw(Renderer& renderer)
{
    renderer.PushClip(ClipRect(), m_clipRadius);
}

void Clip::DrawAfter(Renderer& renderer)
{
    renderer.PopClip();
}

}
