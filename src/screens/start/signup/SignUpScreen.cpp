#include "screens/start/signup/SignUpScreen.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/CommonTopView.h"
#include "screens/start/signup/SignUpView.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SignUpScreen);

void SignUpScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    m_signUpView->OnSetup(ParameterAs<SignUpScreenUIParameter>().SignUpViewParam);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "REGISTER_MENU_TITLE"});
}

}
