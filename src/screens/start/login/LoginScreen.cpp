#include "screens/start/login/LoginScreen.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "screens/start/login/LoginView.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"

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

void LoginScreen::OnClose()
{
    Service().ShowPopupUI<NoticePopup>({
        .TitleText = GetString("COMMON_TEXT_EXIT"),
        .MessageText = GetString("COMMON_TEXT_EXIT_GUIDE"),
        .Cancelable = true,
        .OnClickConfirm = {this, [] { Platform::Get().Quit(); }},
    });
}

}
