#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/rows/NovelRankingListItemView.h"
#include "screens/reading/flow/NovelSelection.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

// A ranking lists adult novels for everybody, so its row turns away who may not open one.
class RankingListItemView final : public NovelRankingListItemView
{
    void OnClick() override { MoveToContentScreen(); }

    void MoveToContentScreen()
    {
        if (m_item && !CheckAdultContent(ReadingServices::FromRegistry(&Service()), *m_item))
            NovelRankingListItemView::OnClick();
    }
};

TRELLIS_COMPONENT(RankingListItemView);

}
