#include "engine/lists/Pager.h"

#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(Pager);

std::optional<float> Pager::KnownSize(int) const
{
    return PageSize();
}

float Pager::MeasureDefaultSize()
{
    return PageSize();
}

// A pager that was not laid out yet must still be able to scroll to a page.
float Pager::PageSize() const
{
    return ViewportSize() > 0 ? ViewportSize() : CanvasScaler().ReferenceSize[ScrollAxis()];
}

}
