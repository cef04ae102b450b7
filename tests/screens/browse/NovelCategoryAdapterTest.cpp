#include "screens/browse/categories/NovelCategoryAdapter.h"

#include "tests/engine/support/Touch.h"
#include "tests/ui/support/UIFixture.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Trellis::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{

constexpr int modernRomanceTab = 1;
constexpr int historyTab = 2;
constexpr int fantasyTab = 6;
constexpr int generalFantasyTab = 7;

class NovelCategoryAdapterTest : public UI::Testing::UIFixture
{
protected:
    // Every label is as long, and the strip is narrow enough to have tabs out of view.
    void Open(Category selected, bool visibleSelected = true)
    {
        UIService::SetGetStringFunc([](auto, auto) { return "판타지"; });
        m_selected.Set(selected);
        m_strip = ShowOnCanvas(R"(<Node width="500" height="96"><Include layout="Screens/Main/CategoryStrip"/></Node>)")
                      ->FindDown<NovelCategoryAdapter>();
        m_strip->Setup(m_selected, visibleSelected);
        StepFrames();
    }

    std::vector<int> Marked() const
    {
        std::vector<int> tabs;
        for (auto const& holder : m_strip->VisibleHolders())
        {
            if (holder.Root().Child("Sub/SelectedLine")->IsActiveInHierarchy())
                tabs.push_back(holder.ItemIndex());
        }
        return tabs;
    }

    ReactiveProperty<Category> m_selected;
    Ref<NovelCategoryAdapter> m_strip;
};

TEST_F(NovelCategoryAdapterTest, StartsAtTheSelectedTab)
{
    Open(Category::None);
    EXPECT_EQ(m_strip->ItemCount(), 11);
    EXPECT_THAT(Marked(), IsEmpty());

    Open(Category::Romance);
    EXPECT_EQ(m_strip->Position(), 0);
    EXPECT_THAT(Marked(), ElementsAre(modernRomanceTab));

    Open(Category::Romance_History);
    EXPECT_NEAR(m_strip->DistanceTo(historyTab, 0.25f, 0), 0, 0.5);
    EXPECT_GT(m_strip->Position(), 0);
    EXPECT_THAT(Marked(), ElementsAre(historyTab));
}

TEST_F(NovelCategoryAdapterTest, ATapOnAHeadingMarksItsFirstCategoryAndGlidesThere)
{
    Open(Category::Romance_GL);
    Tap(m_strip->VisibleHolder(fantasyTab)->Root());
    EXPECT_EQ(m_selected.Value(), Category::Fantasy);
    EXPECT_THAT(Marked(), ElementsAre(generalFantasyTab));
    StepSeconds(0.4);
    EXPECT_NEAR(m_strip->DistanceTo(generalFantasyTab, 0.25f, 0), 0, 0.5);

    m_strip->ScrollBy(-50);
    auto const position = m_strip->Position();
    m_strip->UpdateItems(Category::Fantasy_General);
    StepSeconds(0.4);
    EXPECT_EQ(m_strip->Position(), position) << "the same tab again";
}

TEST_F(NovelCategoryAdapterTest, TheMarkOfASwipedPageSurvivesScrolling)
{
    Open(Category::Romance_Modern);
    m_strip->UpdateItems(Category::Fantasy_General);
    StepSeconds(0.4);
    EXPECT_THAT(Marked(), IsEmpty());

    m_strip->ScrollTo(generalFantasyTab);
    EXPECT_THAT(Marked(), ElementsAre(generalFantasyTab));
    m_strip->ScrollTo(0);
    EXPECT_THAT(Marked(), IsEmpty());
}

TEST_F(NovelCategoryAdapterTest, ALauncherReportsEveryTapAndMarksNothing)
{
    Open(Category::None, false);
    std::vector<Category> taps;
    m_selected.WithoutCurrent().Subscribe(m_strip.Get(), [&](Category category) { taps.push_back(category); });
    Tap(m_strip->VisibleHolder(historyTab)->Root());
    Tap(m_strip->VisibleHolder(historyTab)->Root());
    m_strip->RebindItems();
    EXPECT_THAT(taps, ElementsAre(Category::Romance_History, Category::Romance_History));
    EXPECT_THAT(Marked(), IsEmpty());
}

}

}
