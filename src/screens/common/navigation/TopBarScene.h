#pragma once

#include "screens/common/navigation/CommonTopView.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

// A scene under the common top bar, which its layout binds to m_topView and its OnSetup sets up. The back key does what the bar's back
// button does: it asks the bar's OnWillBack, if there is one, and leaves.
class TopBarScene : public UIScene, public IUIControlHandler
{
public:
    void Show() override;
    void Hide() override;
    void OnClose() override { m_topView->Back(); }

protected:
    // For a way back that would lose changes: asks first when there are any.
    void LeaveOrAsk(std::string question, Callback<> leave);

    Ref<CommonTopView> m_topView;

private:
    TRELLIS_DESCRIBE(TopBarScene, m_topView);
};

}
