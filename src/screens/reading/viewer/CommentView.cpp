#include "screens/reading/viewer/CommentView.h"

#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/reading/comments/CommentBoard.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(CommentView);

void CommentView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_presenter
        = MakePresenter<CommentViewPresenter>([content = App::Get<Services::ContentService>(), given = ParameterAs<CommentViewParameter>()]
            { return content->GetContentEpisode(given.NovelId, given.EpisodeId); });
}

void CommentView::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](CommentViewState const& state) { m_groups->Show(state.Content); });
    if (m_presenter->State()->Content)
        m_board->ResetCommentList();
    else
        Run(FetchAsync());
}

Task<> CommentView::FetchAsync()
{
    co_await m_presenter->Fetch();
    if (auto const episode = m_presenter->State()->Content)
        SetUpBoard(*episode);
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
        .OnBeginChange = ParameterAs<CommentViewParameter>().OnBeginChange,
        .OnFailed = {this, [this] { m_groups->Show(ViewGroup::Failed); }},
    });
}

}
