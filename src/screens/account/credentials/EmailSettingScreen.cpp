/*
 * Puts a titled top bar around EmailSettingView, which holds the whole form and its logic. The
 * screen adds just the way out: it leaves when the view reports a finished registration.
 */
#include "engine/layout/ComponentRegistry.h"
#include "screens/account/credentials/EmailSettingView.h"
#include "screens/common/navigation/TopBarScene.h"

namespace Plumvine::Screens
{

class EmailSettingScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Ref<EmailSettingView> m_view;

    TRELLIS_DESCRIBE(EmailSettingScreen, m_view);
};

TRELLIS_COMPONENT(EmailSettingScreen);

void EmailSettingScreen::OnSetup(UIParameter const& parameter)
{
    // The base is set up before its top view gets a title.
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_SET_ACCOUNT"});
    m_view->OnSetup(EmailSettingViewParameter{.OnConfirmed = {this, [this] { Leave(); }}});
}

}
