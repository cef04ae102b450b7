#include "screens/reading/viewer/CommentView.h"

#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/reading/comments/CommentBoard.h"
#include "ui/UIService.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(CommentView);

Task<> CommentView::Fetch()
{
    if (m_groups->Shown() == ViewGroup::Content)
        co_return m_board->ResetCommentList();
    if (m_isFetching)
        co_return;
    auto const fetching = Hold(m_isFetching);
    auto const& parameter = ParameterAs<CommentViewParameter>();
    m_groups->Show(ViewGroup::Loading);
    auto const episode = co_await App::Get<Services::ContentService>()->GetContentEpisode(parameter.NovelId, parameter.EpisodeId);
    m_groups->Show(episode.IsOk() ? ViewGroup::Content : ViewGroup::Failed);
    if (episode.IsOk())
        SetUpBoard(episode.Value());
}

void CommentView::SetUpBoard(Shared<ContentEpisodeModel> const& episode)
{
    CommentScreenParameter const subject{
        .TitleName = episode->GetTitle(),
        .CurrentEpisode = episode,
        .NovelCommentClientCount = std::make_shared<ReactiveProperty<int64_t>>(episode->Statistic.CommentCount),
    };
    m_board->OnSetup(CommentBoardParameter{
        .Subject = subject,
        .OnClickCommentCount = {this, [this, subject] { Service().ShowSceneUI<CommentScreen>(subject); }},
        .OnStartWriting = ParameterAs<CommentViewParameter>().OnStartWriting,
    });
}

}
