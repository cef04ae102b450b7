/*
 * Shows a ranking whose tabs swap the presenter's source of pages and then load anew.
 */
#include "screens/browse/lists/NovelRankingVerticalListView.h"

#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/lists/BaseViewPresenter.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelRankingVerticalListView);

NovelPageSource NovelRankingVerticalListView::SourceFor(NovelRankType period)
{
    // Holds only the period and looks the service up at each call, so the source does not depend
    // on a view.
    return [period](int64_t cursor)
    { return App::Get<Services::ContentService>()->GetRankedContentNovels(period, cursor, rowCount, false); };
}

void NovelRankingVerticalListView::OnSetup_TabViewWidget(NovelTabViewParameter parameter)
{
    // Replaces any handler from the owner. The tabs must report values of NovelRankType.
    parameter.OnClick = {this, [this](int period) { ShowPeriod(static_cast<NovelRankType>(period)); }};
    NovelListView::OnSetup_TabViewWidget(std::move(parameter));
}

void NovelRankingVerticalListView::ShowPeriod(NovelRankType period)
{
    // Set before Fetch, which restarts the pager with the source it finds.
    m_presenter->SetOnFetchAsync(SourceFor(period));
    Run(m_presenter->Fetch());
}

}
