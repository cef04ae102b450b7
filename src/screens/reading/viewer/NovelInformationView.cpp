#include "screens/reading/viewer/NovelInformationView.h"

#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/reading/novel/NovelSummary.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelInformationView);

void NovelInformationView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_summary->Setup();
}

Task<> NovelInformationView::Fetch()
{
    if (m_isFetching || m_groups->Shown() == ViewGroup::Content)
        co_return;
    auto const fetching = Hold(m_isFetching);
    m_groups->Show(ViewGroup::Loading);
    auto const novel
        = co_await App::Get<Services::ContentService>()->GetContentNovel(ParameterAs<NovelInformationViewParameter>().NovelId, true);
    m_groups->Show(novel.IsOk() ? ViewGroup::Content : ViewGroup::Failed);
    if (!novel.IsOk())
        co_return;

    m_summary->SetNovel(novel.Value());
    auto const& statistic = novel.Value()->Statistic;
    m_viewCountText->SetText(GetString("NOVEL_TEXT_VIEW_COUNT", statistic.ViewCount));
    m_ratingText->SetText(GetString("NOVEL_TEXT_RATE_COUNT", GetString("COMMON_TEXT_FLOAT1_NUMBER", statistic.Rating),
        GetString("COMMON_TEXT_INTEGER_NUMBER", statistic.RatingCount)));
}

}
