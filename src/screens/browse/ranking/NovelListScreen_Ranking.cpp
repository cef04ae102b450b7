/*
 * Shows the novel rankings of several periods as pages with a tab for each. A tap on a tab scrolls
 * the page view to that period, and a period that the page view reports is passed back to the
 * tabs, which keeps the two in step. OnSetup only connects them; OnShow is what shows the pages.
 */
#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/pages/NovelPageView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/common/novel/NovelTabViewWidget.h"

namespace Plumvine::Screens
{

using RankingTabView = NovelTabViewWidget;
using RankingTabViewParameter = NovelTabViewParameter;

namespace
{

// The first page is the one that was fetched at the sign-in.
NovelPageSource RankingOf(int period)
{
    return [period = static_cast<NovelRankType>(period)](int64_t cursor)
    {
        // The last argument is false for the first page and true for those after it: cursor 0
        // gives false, cursor 20 gives true.
        return App::Get<Services::ContentService>()->GetRankedContentNovels(period, cursor, RankingListViewPresenter::pageSize, cursor > 0);
    };
}

}

class NovelListScreen_Ranking final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;

    Ref<RankingTabView> m_rankingTabView;
    Ref<RankingPageView> m_pageView;

    TRELLIS_DESCRIBE(NovelListScreen_Ranking, m_rankingTabView, m_pageView);
};

TRELLIS_COMPONENT(NovelListScreen_Ranking);

void NovelListScreen_Ranking::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "HOME_TEXT_RANKING"});
    m_rankingTabView->OnSetup(RankingTabViewParameter{
        .Enable = true,
        .EnumType = RankingTabViewParameter::Of<NovelRankType>(),
        .LocalKey = "HOME_TEXT_RANKING_{0}",
        .OnClick = {this, [this](int period) { m_pageView->ScrollTo(period); }},
    });

    RankingPageViewParameter pages{
        .SourceOf = RankingOf,
        .AfterFailure = AfterFailedPage::Stop,
        .OnUpdateTab = {this, [this](int period) { m_rankingTabView->OnUpdateView(period); }},
        .OnFailed = {this, [this] { LeaveUnloaded(); }},
    };
    // Pages and tabs both take their periods from NovelRankType, cast to int, so a number passed
    // between their callbacks means the same period on either side.
    for (auto const period : EnumValues<NovelRankType>())
        pages.Types.push_back(static_cast<int>(period));
    m_pageView->OnSetup(std::move(pages));
}

void NovelListScreen_Ranking::OnShow()
{
    m_pageView->Show();
}

}
