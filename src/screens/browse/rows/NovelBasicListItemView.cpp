/*
 * Fills what a basic row shows beyond the novel row it extends: completion and parts, views, and
 * the button that goes on reading. Both overrides run the base class first.
 */
#include "screens/browse/rows/NovelBasicListItemView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "screens/browse/lists/NovelListViewParameter.h"
#include "screens/common/novel/ConnectedObjectPresenter.h"
#include "screens/common/novel/NovelFactWidgets.h"

namespace Plumvine::Screens
{

using namespace ContentNovelModelUtility;

TRELLIS_COMPONENT(NovelBasicListItemView);

void NovelBasicListItemView::OnSetup(UIParameter const& parameter)
{
    NovelRowView::OnSetup(parameter);
    m_playButtonWidget->OnSetup(ParameterAs<NovelListViewParameter>().PlayButtonParam.IsActive);
}

void NovelBasicListItemView::UpdateDetails()
{
    NovelRowView::UpdateDetails();
    m_completionAndPartsText->SetText(GetCompletionAndEpisodeInfoString(m_item));
    m_viewCountWidget->UpdateUI(GetViewCountString(m_item));
    // Comes after the base class has filled the rating and the line above the views, because
    // HasInfo has to answer for this novel.
    m_ratingAndViewCountConnectedObjectPresenter->UpdateUI(m_ratingWidget->HasInfo(), m_viewCountWidget->HasInfo());
    m_playButtonWidget->UpdateUI(GetLastReadEpisodePartString(m_item), ContinueReading());
}

}
