/*
 * A novel row with one more widget, which compares the novel's current rank with its previous one.
 */
#pragma once

#include "screens/browse/rows/NovelRowView.h"

namespace Plumvine::Screens
{

class NovelRankingWidget;
using RankWidget = NovelRankingWidget;

class NovelRankingListItemView : public NovelRowView
{
private:
    void UpdateDetails() override;

    Ref<RankWidget> m_rankingWidget;

    TRELLIS_DESCRIBE(NovelRankingListItemView, m_rankingWidget);
};

}
