#pragma once

#include "core/Namespaces.h"
#include "engine/lists/Scroller.h"

namespace Corvelle
{

// These do nothing for a missing scroller, or one that runs along the other axis. 0 is the left end, and the bottom.
inline void SetNormalizedPositionX(Ref<Scroller> const& scroller, double x)
{
    if (scroller && scroller->ScrollAxis() == Axis::Horizontal)
        scroller->SetNormalizedPosition(1 - x);
}

inline void SetNormalizedPositionY(Ref<Scroller> const& scroller, double y)
{
    if (scroller && scroller->ScrollAxis() == Axis::Vertical)
        scroller->SetNormalizedPosition(y);
}

}
