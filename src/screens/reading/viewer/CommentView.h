#pragma once

#include "core/Shared.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{
class ViewGroups;
}

namespace Plumvine::Screens
{

class CommentBoard;

struct CommentViewParameter
{
    int64_t NovelId = 0;
    int64_t EpisodeId = 0;
    Callback<> OnStartWriting;
};

UI_VIEW(CommentView, CommentViewParameter, "Screens/Viewer/CommentView");

// The viewer's second tab. Each Show loads the comments afresh; their count leads to the screen that has more room for them.
class CommentView final : public UIBase
{
    void OnShow() override { Run(Fetch()); }
    Task<> Fetch();
    void SetUpBoard(Shared<ContentEpisodeModel> const&);

    Ref<ViewGroups> m_groups;
    Ref<CommentBoard> m_board;
    bool m_isFetching = false;

    TRELLIS_DESCRIBE(CommentView, m_groups, m_board);
};

}
