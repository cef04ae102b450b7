#include "screens/common/navigation/TopBarScene.h"

#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(TopBarScene);

void TopBarScene::Show()
{
    m_topView->Show();
    UIScene::Show();
}

void TopBarScene::Hide()
{
    UIScene::Hide();
    m_topView->Hide();
}

}
