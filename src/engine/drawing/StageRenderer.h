#pragma once

#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Trellis
{

// The base of what the camera draws. A higher sorting order lies in front; within one order, a smaller z does. Stage canvases take part
// with their own order.
class StageRenderer : public Component
{
public:
    int SortingOrder() const { return m_sortingOrder; }
    void SetSortingOrder(int);

    // Draws in the object's own space, which is counted in units.
    virtual void Paint(Renderer&) = 0;

private:
    int m_sortingOrder = 0;

    TRELLIS_DESCRIBE(StageRenderer, m_sortingOrder)
};

}
