#include "screens/browse/lists/NovelListView.h"

#include "screens/browse/home/RecommendationLists.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/reading/viewer/ViewerScreenParameter.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Touch.h"
#include "tests/screens/support/ScriptedPages.h"
#include "tests/screens/support/SignedInFixture.h"
#include "tests/screens/support/Widgets.h"
#include "ui/UIScene.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;
using testing::ElementsAre;

namespace
{

template<class T>
int CountShown(SceneObject const& root)
{
    return static_cast<int>(std::ranges::count_if(root.FindAllDown<T>(), &Component::IsActiveAndEnabled));
}

class NovelListViewTest : public SignedInFixture
{
protected:
    void Open(NovelListViewParameter parameter)
    {
        parameter.OnFetchAsync = m_pages.Source();
        m_service->ShowSceneUI<ContentNovelListSearchingHashtagScreen>({.ListViewParam = std::move(parameter)});
        m_view = m_service->CurrentScene()->Node().FindDown<NovelListView>();
        StepSeconds(0.3);
    }

    void Show(int total)
    {
        m_pages.Total = total;
        if (!m_pages.IsAsked())
            Trellis::Run(m_view->FetchAsync());
        m_pages.Answer();
        StepFrames();
    }

    static Ref<NovelListItemView> ShowRow(std::string const& layout)
    {
        auto const row = Instantiate<NovelListItemView>("Screens/Main/Rows/" + layout, ShowOnCanvas(R"(<Node fill=""/>)").Get());
        row->OnSetup(NovelListViewParameter());
        return row;
    }

    int Rows() const { return CountShown<NovelListItemView>(m_view->Node()); }
    bool IsCovered() const { return m_view->Node().Child("loading")->IsActive(); }
    ISimpleListAdapter<Shared<ContentNovelModel>>& Adapter() const { return *m_view->Node().FindDown<NovelListAdapter>(); }

    ScriptedPages m_pages;
    Ref<NovelListView> m_view;
};

TEST_F(NovelListViewTest, AFixedListShowsTheFirstNovelsAndHidesWithoutAny)
{
    Open({.ScrollType = ListScrollType::None, .ItemCount = 5});
    for (auto const& [total, rows] : {std::pair{100, 5}, {3, 3}, {0, 0}, {4, 4}})
    {
        Show(total);
        EXPECT_EQ(Rows(), rows);
        EXPECT_EQ(m_view->Node().IsActive(), total > 0);
        EXPECT_FALSE(m_pages.IsAsked());
    }
}

TEST_F(NovelListViewTest, AListWithAnEmptyStateShowsThatOnceItKnows)
{
    NovelListViewParameter parameter;
    parameter.Empty = EmptyData{EmptyDataIcon::QuestionMark, "NOVEL_TEXT_TAG_RELATED_NOVEL_NO_EXIST"};
    Open(parameter);
    EXPECT_TRUE(IsCovered());
    m_pages.Fail();
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(CountShown<EmptyDataView>(m_view->Node()), 0);

    Show(0);
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(CountShown<EmptyDataView>(m_view->Node()), 1);
}

TEST_F(NovelListViewTest, PagesAtItsEndAndStartsAgainOnAReturn)
{
    Open({});
    Show(45);
    for (int page = 0; page < 3; ++page)
    {
        Adapter().SetNormalizedPosition(0);
        StepFrames(2);
        if (m_pages.IsAsked())
            m_pages.Answer();
    }
    EXPECT_THAT(m_pages.Cursors, ElementsAre(0, 20, 40));

    m_service->ShowSceneUI<ContentNovelListSearchingWriterScreen>({.ListViewParam = {.OnFetchAsync = m_pages.Source()}});
    m_service->OnClickBackKey();
    m_pages.Answer(); // For the screen that is gone.
    EXPECT_EQ(Adapter().Items().size(), 45u);
    m_pages.Answer();
    EXPECT_EQ(Adapter().Items().size(), 20u);
}

TEST_F(NovelListViewTest, ThePlayButtonContinuesTheNovelThatItsRowShowsNow)
{
    Open({.PlayButtonParam = {.IsActive = true}});
    Show(1);
    m_view->FetchView({ContentNovelModel{.Id = Sample::moonNovel, .LastReadEpisode = {.Id = 201}}}, true, false, false);
    StepFrames();

    Tap(m_view->Node().FindDown<NovelPlayButtonWidget>()->Node());
    StepUntil([this] { return m_service->CurrentScene()->ClassName() == "ViewerScreen"; });
    auto const& opened = m_service->CurrentScene()->ParameterAs<ViewerScreenParameter>();
    EXPECT_EQ(opened.Episode->Id, 201);
    EXPECT_TRUE(opened.PlayContinue);
}

TEST_F(NovelListViewTest, ARankingRowShowsNoRankForANovelWithoutOne)
{
    auto const row = ShowRow("NovelRankingListItemView");
    auto const& rank = Named(row->Node(), "rankingWidget");
    row->SetItem(ContentNovelModel{.Id = 1, .Ranking = {{.PreviousRanking = 5, .CurrentRanking = 3}}});
    EXPECT_THAT(ShownTexts(rank), ElementsAre("3", "2"));

    row->SetItem(ContentNovelModel{.Id = 2});
    EXPECT_FALSE(rank.IsActive());
}

TEST_F(NovelListViewTest, TheBadgeOfACardMakesWayForThePremiumMark)
{
    auto const card = ShowRow("NovelRecentlyPublishedListItemView");
    auto const& badge = Named(card->Node(), "iconGroup");
    auto const& mark = Named(card->Node(), "premiumIcon");
    for (auto const method : {NovelPaymentMethod::PremiumPass, NovelPaymentMethod::Free})
    {
        card->SetItem(ContentNovelModel{.Id = 1, .Title = "New", .PublishedAt = DateTimeOffset::UtcNow(), .PaymentMethod = method});
        StepFrames();
        ASSERT_TRUE(badge.IsActiveInHierarchy());
        EXPECT_EQ(card->Node().WorldRect().Right() - badge.WorldRect().Right(), mark.IsActive() ? 68 : 12);
    }
}

TEST_F(NovelListViewTest, RecommendationListsAreHiddenAndUsedAgain)
{
    auto const root = ShowOnCanvas(R"(<RecommendationLists with="Column" fill=""/>)");
    RecommendContent const titled{{ContentNovelModel{.Id = 1}}, {.Cause = NovelRecommendSource::CauseType::NOVEL, .Title = "비"}};
    RecommendContent const untitled{std::vector<Shared<ContentNovelModel>>(7, ContentNovelModel{.Id = 2})};

    root->Find<RecommendationLists>()->Show({titled, titled, titled});
    root->Find<RecommendationLists>()->Show({untitled});
    EXPECT_EQ(CountShown<NovelListView>(*root), 1);
    EXPECT_EQ(CountShown<NovelListItemView>(*root), 5);
    EXPECT_EQ(CountShown<ListTopViewWidget>(*root), 0);

    root->Find<RecommendationLists>()->Show({titled, titled});
    EXPECT_EQ(CountShown<ListTopViewWidget>(*root), 2);
    EXPECT_EQ(root->Children().size(), 3u);
}

}

}
