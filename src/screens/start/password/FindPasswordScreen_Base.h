#pragma once

#include "screens/common/navigation/TopBarScene.h"

namespace Plumvine::Screens
{

// The two steps of the password reset, which have the same top bar.
class FindPasswordScreen_Base : public TopBarScene
{
public:
    void OnSetup(UIParameter const& parameter) final
    {
        TopBarScene::OnSetup(parameter);
        m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "LOGIN_MENU_FIND_PASSWORD"});
        OnSetupScreen(parameter);
    }

protected:
    virtual void OnSetupScreen(UIParameter const&) = 0;

    bool m_isAtServer = false; // A second tap sends nothing meanwhile.
};

}
