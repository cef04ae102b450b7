/*
 * Registers the int forms of the group and item components.
 */
#include "ui/controls/ToggleGroupView.h"

#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(DefaultToggleGroupView);
TRELLIS_COMPONENT(DefaultToggleGroupItemView);

}
