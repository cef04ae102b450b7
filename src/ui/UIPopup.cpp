#include "ui/UIPopup.h"

#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(UIPopup, .Brings = "Canvas");

Canvas& UIPopup::CachedCanvas() const
{
    return *Node().GetOrAdd<Canvas>();
}

void UIPopup::OnClickClose()
{
    Service().ClosePopup(this);
}

}
