/*
 * Sets up the sign-up scene: the base comes first, then the form gets its own part of the screen's
 * parameter, and last the top bar gets its title.
 */
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/start/SignUpScreenUIParameter.h"
#include "screens/start/signup/SignUpView.h"

namespace Plumvine::Screens
{

class SignUpScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Ref<SignUpView> m_signUpView;

    TRELLIS_DESCRIBE(SignUpScreen, m_signUpView)
};

TRELLIS_COMPONENT(SignUpScreen);

void SignUpScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_signUpView->OnSetup(ParameterAs<SignUpScreenUIParameter>().SignUpViewParam);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "REGISTER_MENU_TITLE"});
}

}
