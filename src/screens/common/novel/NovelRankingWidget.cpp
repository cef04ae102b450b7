/*
 * Shows a rank and how far it moved since the previous ranking.
 */
#include "screens/common/novel/NovelRankingWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelRankingWidget);

void NovelRankingWidget::UpdateUI(int ranking, int previousRanking)
{
    auto const isNew = previousRanking == 0;
    // A smaller number is a better rank: from 5 to 2 gives 3, a climb, and from 2 to 5 gives -3.
    // Widening to 64 bits keeps the subtraction from overflowing.
    auto const climb = isNew ? 0 : int64_t{previousRanking} - ranking;
    m_rankText->SetText(std::to_string(ranking));
    m_rankIcon->SetActive(climb != 0);
    m_upRank->Node().SetActive(climb > 0);
    m_downRank->Node().SetActive(climb < 0);
    m_changeRankAmountText->SetText(isNew ? "NEW" : climb == 0 ? "-" : std::to_string(std::abs(climb)));
    m_changeRankAmountText->SetColour((isNew || climb > 0 ? m_upRank : m_downRank)->Colour());
}

}
