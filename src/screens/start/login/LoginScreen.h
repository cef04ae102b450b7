#pragma once

#include "screens/start/LoginScreenParameter.h"
#include "screens/start/OldLoginScreenParameter.h"
#include "ui/UIInterfaces.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

class LoginView;

class LoginScreen : public UIScene, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    // Asks whether to end the app.
    void OnClose() override;

private:
    void OnShow() override;
    void OnHide() override;

    Ref<LoginView> m_loginView;

    TRELLIS_DESCRIBE(LoginScreen, m_loginView)
};

// Its layout brings an OldLoginView.
class OldLoginScreen final : public LoginScreen
{
};

}
