/*
 * Puts a comment board under a top bar. The parameter's title goes to the bar and the whole
 * parameter to the board, which is told to read again when the screen is shown and can have the
 * screen left through OnFailed.
 */
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/reading/comments/CommentBoard.h"
#include "ui/SoftKeyboardOffset.h"

namespace Plumvine::Screens
{

class CommentScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override { m_board->ReadAgain(); }
    void GoBack();

    Ref<SceneObject> m_contentContainer;
    Ref<CommentBoard> m_board;

    TRELLIS_DESCRIBE(CommentScreen, m_contentContainer, m_board);
};

TRELLIS_COMPONENT(CommentScreen);

void CommentScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    auto const& subject = ParameterAs<CommentScreenParameter>();
    m_topView->OnSetup(CommonTopViewUIParameter{
        .TitleText = subject.TitleName, .NeedLocalizeTitle = false, .BackButton = {.OnClick = {this, [this] { GoBack(); }}}});
    m_board->OnSetup(CommentBoardParameter{.Subject = subject, .OnFailed = {this, [this] { LeaveUnloaded(); }}});
    SoftKeyboardOffset::ApplyHandler(m_contentContainer.Get());
}

void CommentScreen::GoBack()
{
    // Back closes open replies first and leaves the screen only when CloseReplies returns false.
    if (!m_board->CloseReplies())
        Leave();
}

}
