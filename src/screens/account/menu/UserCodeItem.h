/*
 * A menu row that displays a user code, built from a parameter that carries the code and a
 * callback.
 */
#pragma once

#include "engine/objects/Signal.h"
#include "screens/account/menu/MenuItem.h"

namespace Plumvine::Screens
{

struct UserCodeItemParameter : MenuItemParameter
{
    std::optional<std::string> UserCode;
    // Runs on each tap, before the text goes to the clipboard.
    Callback<> OnClickFunc;
};

// A tap copies the code as it is shown.
class UserCodeItem final : public MenuItem
{
public:
    void OnSetup(UIParameter const&) override;
    void OnLocalize() override;

private:
    void OnClick();

    Ref<Button> m_button;
    Ref<Text> m_userCodeText;

    TRELLIS_DESCRIBE(UserCodeItem, m_button, m_userCodeText);
};

}
