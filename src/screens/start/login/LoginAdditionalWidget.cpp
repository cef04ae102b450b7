#include "screens/start/login/LoginAdditionalWidget.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/start/SignUpScreenUIParameter.h"
#include "screens/start/password/FindPasswordScreenParameter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(LoginAdditionalWidget);

void LoginAdditionalWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_signUpButton->OnClick(this, [this] { Service().ShowSceneUI<SignUpScreen>(); });
    m_findPasswordButton->OnClick(this, [this] { Service().ShowSceneUI<FindPasswordScreen>(); });
}

}
