/*
 * Reports a tap on a switch row to its owner, handing over the row so the owner can change the
 * switch.
 */
#include "screens/account/menu/MenuToggleItem.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(MenuToggleItem);

void MenuToggleItem::OnSetup(UIParameter const& parameter)
{
    MenuItem::OnSetup(parameter);
    m_button->SetOnClick(this, [this] { ParameterAs<MenuToggleItemParameter>().OnClick(*this); });
}

}
