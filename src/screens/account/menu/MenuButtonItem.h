/*
 * Declares a menu row with a button, which other rows can extend, as the identity row does.
 */
#pragma once

#include "engine/objects/Signal.h"
#include "screens/account/menu/MenuItem.h"

namespace Plumvine::Screens
{

// MenuButtonItemParameter{{"USER_TEXT_HELP"}, {this, [this] { OpenHelp(); }}}
struct MenuButtonItemParameter : MenuItemParameter
{
    Callback<> OnClick;
};

UI_VIEW(MenuButtonItem, MenuButtonItemParameter, "Screens/User/Menu/MenuButtonItem");

class MenuButtonItem : public MenuItem
{
public:
    void OnSetup(UIParameter const&) override;

    // The button itself holds this setting; the row keeps no copy that could drift from it.
    virtual bool Interactable() const;
    virtual void SetInteractable(bool);

protected:
    Ref<Button> m_button;

private:
    TRELLIS_DESCRIBE(MenuButtonItem, m_button);
};

}
