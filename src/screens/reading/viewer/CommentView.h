#pragma once

#include "engine/objects/Signal.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "screens/reading/viewer/ViewerTabPresenter.h"
#include "ui/UIBase.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

class CommentBoard;

struct CommentViewParameter
{
    int64_t NovelId = 0;
    int64_t EpisodeId = 0;
    Callback<> OnBeginChange;
};

UI_VIEW(CommentView, CommentViewParameter, "Screens/Viewer/CommentView");

using CommentViewState = ViewerTabState<ContentEpisodeModel>;
using CommentViewPresenter = ViewerTabPresenter<ContentEpisodeModel>;

// The viewer's second tab. Each Show loads the comments afresh; their count leads to the screen that has more room for them.
class CommentView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;
    Task<> FetchAsync();
    void SetUpBoard(Shared<ContentEpisodeModel> const&);

    Ref<ViewGroups> m_groups;
    Ref<CommentBoard> m_board;
    Owned<CommentViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(CommentView, m_groups, m_board);
};

}
