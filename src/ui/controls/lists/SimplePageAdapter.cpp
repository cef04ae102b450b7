/*
 * Gives the pager's node a Snapper on initialization, unless m_useSnapping is off or one is there
 * already.
 */
#include "ui/controls/lists/SimplePageAdapter.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/Snapper.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SimplePageAdapter);

void SimplePageAdapter::OnInitialized()
{
    if (m_useSnapping)
        Node().GetOrAdd<Snapper>();
}

}
