#pragma once

#include "screens/browse/rows/NovelRowView.h"

namespace Plumvine::Screens
{

class NovelRankingWidget;

class NovelRankingListItemView : public NovelRowView
{
private:
    void UpdateDetails() override;

    Ref<NovelRankingWidget> m_rankingWidget;

    TRELLIS_DESCRIBE(NovelRankingListItemView, m_rankingWidget);
};

}
