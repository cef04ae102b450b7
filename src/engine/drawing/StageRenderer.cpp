/*
 * Changes the sorting order of a stage renderer, and invalidates the drawing only when the value
 * differs.
 */
#include "engine/drawing/StageRenderer.h"

#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(StageRenderer);

void StageRenderer::SetSortingOrder(int order)
{
    if (std::exchange(m_sortingOrder, order) != order)
        Node().InvalidateDrawing();
}

}
