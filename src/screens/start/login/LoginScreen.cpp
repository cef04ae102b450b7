#include "screens/start/login/LoginScreen.h"

#include "app/AppDialogs.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/start/login/LoginView.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(LoginScreen);
TRELLIS_COMPONENT(OldLoginScreen);

void LoginScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    m_loginView->OnSetup(parameter);
}

void LoginScreen::OnShow()
{
    m_loginView->Show();
}

void LoginScreen::OnHide()
{
    m_loginView->Hide();
}

void LoginScreen::OnClose()
{
    AppDialogs::ConfirmExit(Service());
}

}
