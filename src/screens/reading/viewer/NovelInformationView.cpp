/*
 * Shows a novel's summary, view count and rating. OnSetup gives the presenter a loader that holds
 * the content service and the novel's id. At each show the view subscribes to the presenter's
 * state and asks it to fetch, and Render puts the state on screen.
 */
#include "screens/reading/viewer/NovelInformationView.h"

#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/reading/novel/NovelSummary.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelInformationView);

void NovelInformationView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_presenter = MakePresenter<NovelInformationViewPresenter>(
        [content = App::Get<Services::ContentService>(), novelId = ParameterAs<NovelInformationViewParameter>().NovelId]
        { return content->GetContentNovel(novelId, true); });
    m_summary->Setup();
}

void NovelInformationView::OnShow()
{
    // Subscribed before the fetch starts, so that no change of state during it is missed.
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(m_presenter->Fetch());
}

void NovelInformationView::Render(NovelInformationViewState const& state)
{
    m_groups->Show(state.Content);
    // Without content the texts keep their former values, and only the groups change.
    if (!state.Content)
        return;

    auto const& novel = *state.Content;
    m_summary->SetNovel(novel);
    auto const& statistic = novel->Statistic;
    m_viewCountText->SetText(GetString("NOVEL_TEXT_VIEW_COUNT", statistic.ViewCount));
    m_ratingText->SetText(GetString("NOVEL_TEXT_RATE_COUNT", GetString("COMMON_TEXT_FLOAT1_NUMBER", statistic.Rating),
        GetString("COMMON_TEXT_INTEGER_NUMBER", statistic.RatingCount)));
}

}
