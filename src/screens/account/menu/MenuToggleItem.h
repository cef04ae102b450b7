#pragma once

#include "engine/objects/Signal.h"
#include "screens/account/menu/MenuItem.h"
#include "ui/controls/Switch.h"

namespace Plumvine::Screens
{

class MenuToggleItem;

struct MenuToggleItemParameter : MenuItemParameter
{
    Callback<MenuToggleItem&> OnClick;
};

UI_VIEW(MenuToggleItem, MenuToggleItemParameter, "Screens/User/Menu/MenuToggleItem");

// A tap never moves the switch, and is reported also while the switch is not interactable: the row's owner decides.
class MenuToggleItem : public MenuItem
{
public:
    void OnSetup(UIParameter const&) override;

    bool IsOn() const { return m_switch->IsOn(); }
    void SetOn(bool isOn, bool animate = true) { m_switch->SetOn(isOn, animate); }
    bool IsInteractable() const { return m_switch->IsInteractable(); }
    void SetInteractable(bool isInteractable, bool animate = true) { m_switch->SetInteractable(isInteractable, animate); }

private:
    Ref<Switch> m_switch;
    Ref<Button> m_button;

    TRELLIS_DESCRIBE(MenuToggleItem, m_switch, m_button);
};

}
