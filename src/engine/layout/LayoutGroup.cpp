/*
 * Splits the room the children leave over: none of it goes before them at Start, all at End, half
 * otherwise.
 */
#include "engine/layout/LayoutGroup.h"

#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(LayoutGroup);

void LayoutGroup::SetPadding(Insets padding)
{
    Change(m_padding, padding);
}

float LayoutGroup::OffsetFor(Alignment alignment, float spareRoom)
{
    if (alignment == Alignment::Start)
        return 0;
    return alignment == Alignment::End ? spareRoom : spareRoom / 2;
}

}
