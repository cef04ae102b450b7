#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/TopBarScene.h"
#include "workshop/editor/pickers/EpisodeScriptBGMSelectParameter.h"
#include "workshop/editor/pickers/EpisodeScriptBGMSelectView.h"

namespace Plumvine::Workshop
{

class EpisodeScriptBGMSelectScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        TopBarScene::OnSetup(parameter);
        m_view->OnSetup(parameter);
        m_topView->OnSetup(Screens::CommonTopViewUIParameter{
            .TitleText = "WORKSHOP_MENU_SELECT_BGM", .BackButton = {.OnClick = {this, [this] { Leave(m_view->ReturnBack()); }}}});
    }

private:
    void OnShow() override { m_view->Show(); }
    void OnHide() override { m_view->Hide(); }

    Ref<EpisodeScriptBGMSelectView> m_view;

    TRELLIS_DESCRIBE(EpisodeScriptBGMSelectScreen, m_view)
};

TRELLIS_COMPONENT(EpisodeScriptBGMSelectScreen);

}
