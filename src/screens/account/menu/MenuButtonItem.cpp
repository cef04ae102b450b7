/*
 * Makes a menu row tappable. The base stores the parameter and writes the labels first, then the
 * button takes its click handler from that same parameter.
 */
#include "screens/account/menu/MenuButtonItem.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(MenuButtonItem);

void MenuButtonItem::OnSetup(UIParameter const& parameter)
{
    MenuItem::OnSetup(parameter);
    m_button->SetOnClick(this, ParameterAs<MenuButtonItemParameter>().OnClick);
}

bool MenuButtonItem::Interactable() const
{
    return m_button->IsInteractable();
}

void MenuButtonItem::SetInteractable(bool isInteractable)
{
    m_button->SetInteractable(isInteractable);
}

}
