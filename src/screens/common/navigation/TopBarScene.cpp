/*
 * Shows the top bar before its scene and hides it after, and puts a question before leaving with
 * unsaved changes.
 */
#include "screens/common/navigation/TopBarScene.h"

#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticePopup.h"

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

void TopBarScene::LeaveOrAsk(std::string question, Callback<> leave)
{
    if (!HasUnsavedChanges())
        return leave();
    // The action moves into the popup and runs on the confirm button, so a cancel leaves the scene
    // open.
    m_leaveQuestion
        = Service().ShowPopup<NoticePopup>({.MessageText = std::move(question), .Cancelable = true, .OnClickConfirm = std::move(leave)});
}

}
