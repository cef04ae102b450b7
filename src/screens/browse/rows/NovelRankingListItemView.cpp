/*
 * Adds the ranking to a novel row, and hides its widget for a novel without one, so that no
 * earlier rank stays visible.
 */
#include "screens/browse/rows/NovelRankingListItemView.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/common/novel/NovelRankingWidget.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelRankingListItemView);

void NovelRankingListItemView::UpdateDetails()
{
    NovelRowView::UpdateDetails();
    m_rankingWidget->Node().SetActive(m_item->Ranking.has_value());
    if (m_item->Ranking)
        m_rankingWidget->UpdateUI(m_item->Ranking->CurrentRanking, m_item->Ranking->PreviousRanking);
}

}
