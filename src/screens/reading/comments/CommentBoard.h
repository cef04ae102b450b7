#pragma once

#include "screens/reading/comments/CommentBoardPresenter.h"
#include "ui/UIBase.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Corvelle::UI
{
class SortingButtonGroupView;
}

namespace Plumvine::Screens
{

class CommentInputBar;

struct CommentBoardParameter
{
    CommentScreenParameter Subject;
    Callback<> OnClickCommentCount;
    Callback<> OnBeginChange; // The reader sets about writing a comment or deleting one.
    Callback<> OnFailed; // There are no comments to show, since the first page could not be had.
};

UI_VIEW(CommentBoard, CommentBoardParameter, "Screens/Comment/CommentBoard");

// Comments, the replies to one of them, and the field to write in: for the comment screen and the viewer's tab. Its set-up loads them.
class CommentBoard final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    void ResetCommentList() { Run(LoadFirstAsync()); }
    void ReadAgain();
    // False when no replies were on view.
    bool CloseReplies();

private:
    void SetUpList();
    void Render(CommentBoardState const&);
    void RenderHeader(CommentBoardState const&);
    void ScrollTo(int64_t commentId);

    Task<> LoadFirstAsync();
    Task<> ListRefreshSign(PullToRefreshDirection);
    Task<> SortAsync(CommentSortType);
    Task<bool> PostAsync(std::string text);
    Task<> VoteAsync(CommentRow, bool isLike);
    void ConfirmDeletion(int64_t commentId);
    Task<> DeleteAsync(int64_t commentId);
    void OnClickItem(CommentRow const&);
    void OpenReport(CommentRow const&);

    Ref<Button> m_countButton;
    Ref<SceneObject> m_backIcon;
    Ref<Text> m_subjectText;
    Ref<SceneObject> m_moreIcon;
    Ref<SortingButtonGroupView> m_sortingButtons;
    Ref<SimpleListView<CommentRow>> m_list;
    Ref<PullToRefresh> m_pull;
    Ref<CommentInputBar> m_inputBar;
    Owned<CommentBoardPresenter> m_presenter;
    CommentListType m_shownListType = CommentListType::Comment;

    TRELLIS_DESCRIBE(CommentBoard, m_countButton, m_backIcon, m_subjectText, m_moreIcon, m_sortingButtons, m_list, m_pull, m_inputBar);
};

}
