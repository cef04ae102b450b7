/*
 * Checks the widgets that make up lists: rank, title, writer, headers, decorators, dim overlays
 * and tag chips. Most tests set a widget up, feed it data and read back visible texts, active
 * nodes or colours. The decorator tests instead attach the decorators to a recycling list first,
 * then fill it, let frames pass for the layout, and compare padding and positions while it
 * scrolls. Several tests call the same update twice to show that the later call replaces the
 * earlier one.
 */
#include "engine/controls/Button.h"
#include "engine/layout/StyleSheet.h"
#include "engine/lists/RecyclingList.h"
#include "engine/lists/ScrollView.h"
#include "screens/common/content/CategoryAndTagsView.h"
#include "screens/common/lists/AdapterContentDecorator.h"
#include "screens/common/lists/DimObjectsConnecter.h"
#include "screens/common/lists/ListTitle.h"
#include "screens/common/lists/ListTopViewWidget.h"
#include "screens/common/novel/NovelRankingWidget.h"
#include "screens/common/novel/NovelTitleWidget.h"
#include "screens/common/novel/NovelWriterWidget.h"
#include "tests/screens/support/Widgets.h"

namespace Plumvine::Screens
{

namespace
{

using namespace Plumvine::Testing;
using ListWidgets = UIFixture;
using testing::ElementsAre;

TEST_F(ListWidgets, ARankShowsHowItChanged)
{
    struct Case
    {
        int Previous;
        std::string Change;
        std::string Colour;
        std::string Arrow;
    };
    auto const widget = ShowWidget<NovelRankingWidget>();
    auto& node = widget->Node();
    // The current rank is 4 in each case. A previous rank of 6 is a rise by 2, 1 is a fall by 3,
    // and 0 means there was none, which shows NEW without an arrow.
    for (auto const& [previous, change, colour, arrow] :
        std::vector<Case>{{6, "2", "accent", "upRank"}, {0, "NEW", "accent", ""}, {1, "3", "muted", "downRank"}, {4, "-", "muted", ""}})
    {
        SCOPED_TRACE(previous);
        widget->UpdateUI(4, previous);
        EXPECT_THAT(ShownTexts(node), ElementsAre("4", change));
        EXPECT_EQ(Named(node, "changeRankAmountText").Find<Text>()->Colour(), StyleSheet::Colour(colour));
        for (std::string const name : {"upRank", "downRank"})
            EXPECT_EQ(Named(node, name).IsActiveInHierarchy(), name == arrow);
    }
}

TEST_F(ListWidgets, TagsInATitleAreNoMarkupAndABlankOneHasNoBadge)
{
    auto const title = ShowWidget<NovelTitleWidget>();
    auto const text = title->Node().FindDown<Text>();
    title->OnSetup(NovelTitleParameter{});
    title->UpdateUI("rain", ContentStateType::NEW);
    // Here the tags are read as markup, so just the four letters of "rain" take up width. That
    // width is the measure for the next step.
    title->SetMarkup("<color=#fe3967>rain</color>");
    auto const highlightedWidth = text->PreferredWidth();

    title->UpdateUI("<color=#fe3967>rain</color>", ContentStateType::NEW);
    // Taken literally, the same string draws all its 27 characters instead of 4, so it must be far
    // wider. If the tags were still parsed, both widths would be about equal.
    EXPECT_GT(text->PreferredWidth(), 3 * highlightedWidth);
    EXPECT_TRUE(Named(title->Node(), "newIcon").IsActiveInHierarchy());

    title->UpdateUI("  ", ContentStateType::NEW);
    EXPECT_FALSE(title->HasInfo());
    EXPECT_FALSE(Named(title->Node(), "newIcon").IsActiveInHierarchy());
}

TEST_F(ListWidgets, AWriterWithoutAnActionLeavesTheTapToItsRow)
{
    auto const row = ShowOnCanvas(R"(<Button fill=""><Include layout="UI/Widget/NovelWriterWidget"/></Button>)");
    auto const writer = row->FindDown<NovelWriterWidget>();
    std::vector<std::string> heard;
    row->FindDown<Button>()->OnClick(row.Get(), [&] { heard.emplace_back("row"); });
    // An empty callback must let the tap through to the surrounding button. With a callback the
    // writer keeps the tap to itself, so the row is not heard a second time.
    for (auto const& onClick : {Callback<>(), Callback<>(row.Get(), [&] { heard.emplace_back("writer"); })})
    {
        writer->OnSetup(NovelWriterWidgetParameter{.OnClick = onClick});
        writer->UpdateUI("yunseul", AuthorType::Pro);
        StepSeconds(0.5);
        Tap(writer->Node());
    }
    EXPECT_THAT(heard, ElementsAre("row", "writer"));
}

TEST_F(ListWidgets, AHeaderNeedsATitleAndItsMoreButtonEnoughItems)
{
    auto const header = ShowWidget<ListTopViewWidget>();
    // Feeds an item count to the header and tells whether its more button is then visible and
    // working. The threshold lies at 3 items.
    auto const showsMoreWith = [&](int count)
    {
        header->FetchView(count);
        return header->Node().FindDown<ListMoreButtonWidget>()->IsActiveAndEnabled();
    };
    header->OnSetup(ListTopViewWidgetParameter{.MoreButton = {.Enable = true}});
    header->UpdateUI_Title(" ");
    EXPECT_FALSE(header->Node().IsActive());
    header->UpdateUI_Title("New");
    EXPECT_FALSE(showsMoreWith(2));
    EXPECT_TRUE(showsMoreWith(3));

    // A new setup replaces the old one, so without the enable flag even 30 items bring no button.
    header->OnSetup(ListTopViewWidgetParameter{});
    header->UpdateUI_Title("New");
    EXPECT_FALSE(showsMoreWith(30));
}

TEST_F(ListWidgets, AListTitleRunsOnlyItsLatestActions)
{
    auto const title = ShowWidget<ListTitle>();
    std::vector<std::string> heard;
    auto const note = [&](std::string what) { return Callback<>(title.Get(), [&heard, what] { heard.push_back(what); }); };
    title->UpdateUI("title", "", note("stale"), note("stale"));
    title->UpdateUI("title", "", "recent", "all", note("recent"), note("all"));
    title->InitToggle(ListTitle::InitializeToggle::Toggle2);
    // Choosing the second toggle runs its action "all", and choosing it again must not run it
    // twice. The final list therefore holds "all" just once, before the "recent" of the tap.
    title->InitToggle(ListTitle::InitializeToggle::Toggle2);
    StepFrames();
    Tap(Named(title->Node(), "newestToggle"));
    EXPECT_THAT(ShownTexts(title->Node()), ElementsAre("title", "recent", "all"));

    Callback<bool> const onToggle(title.Get(), [&](bool isOn) { heard.emplace_back(isOn ? "on" : "off"); });
    title->UpdateUI("title", "below", onToggle, true);
    // The initial state of true must not be reported, and setting the same callback twice must not
    // make it run twice. The one tap then gives a single "off".
    title->UpdateUI("title", "below", onToggle, true);
    StepFrames();
    Tap(Named(title->Node(), "switchButton"));
    EXPECT_THAT(ShownTexts(title->Node()), ElementsAre("title", "below"));
    EXPECT_THAT(heard, ElementsAre("all", "recent", "off"));
}

TEST_F(ListWidgets, ADecoratorTakesItsRoomAndScrollsWithTheRows)
{
    DefineLayout("Test/Row", R"(<Node height="100"/>)");
    auto const root = ShowOnCanvas(R"(<List row="Test/Row" fill="">
        <AdapterContentDecorator name="head" inset="10" paddingAtInsetEdge="ADAPTIVE"><Node name="inside" height="300.5"/></AdapterContentDecorator>
        <AdapterContentDecorator name="foot" insetEdge="END" height="200"/></List>)");
    auto const list = root->FindDown<RecyclingList>();
    // Each decorator has to be bound to the list before the items arrive, so that its room is part
    // of the first layout.
    for (auto const& decorator : list->Node().FindAllDown<AdapterContentDecorator>())
        decorator->OnSetup(*list);
    list->ResetItems(50);
    StepFrames();
    // World coordinates grow upwards, so the top edge is subtracted from the canvas height of 1920
    // to get the distance from the top.
    auto const topOf = [&](std::string_view name) { return 1920 - Named(list->Node(), name).WorldRect().Top(); };
    // The head takes its inset of 10 plus its content height of 300.5. The sum of 310.5 is rounded
    // up to 311, because the padding holds whole units.
    EXPECT_EQ(list->Padding(), (Insets{.Top = 311, .Bottom = 200}));

    list->SetPosition(110);
    // The head starts at 10 and moves with the rows: 10 - 110 = -100.
    EXPECT_FLOAT_EQ(topOf("head"), -100);
    list->SetNormalizedPosition(0);
    // A normalized position of 0 is the end of the list. The head goes no further than its own
    // height beyond the edge, while the foot fills the last 200 units from 1720.
    EXPECT_FLOAT_EQ(topOf("head"), -300.5f);
    EXPECT_FLOAT_EQ(topOf("foot"), 1720);

    // The head adapts to its content, so a later change of size must reach the padding after a
    // frame: 10 + 500 = 510.
    Named(list->Node(), "inside").SetSizeAlong(Axis::Vertical, 500);
    StepFrames();
    EXPECT_EQ(list->Padding().Top, 510);
}

TEST_F(ListWidgets, ADecoratorOfAShelfDoesTheSameSideways)
{
    DefineLayout("Test/Card", R"(<Node width="100"/>)");
    auto const root = ShowOnCanvas(R"(<List row="Test/Card" axis="Horizontal" fill="">
        <AdapterContentDecorator name="head" inset="10" width="300"/>
        <AdapterContentDecorator name="foot" insetEdge="END" width="200"/></List>)");
    auto const list = root->FindDown<RecyclingList>();
    for (auto const& decorator : list->Node().FindAllDown<AdapterContentDecorator>())
        decorator->OnSetup(*list);
    list->ResetItems(50);
    StepFrames();
    // On the horizontal axis the same sum falls on the left side: inset 10 plus width 300.
    EXPECT_EQ(list->Padding(), (Insets{.Left = 310, .Right = 200}));

    list->SetPosition(110);
    EXPECT_EQ(Named(list->Node(), "head").WorldRect(), (Rect{-100, 0, 300, 1920}));
    list->SetNormalizedPosition(0);
    // At the end the foot touches the right edge of the canvas: 1080 - 200 = 880.
    EXPECT_EQ(Named(list->Node(), "foot").WorldRect(), (Rect{880, 0, 200, 1920}));
}

TEST_F(ListWidgets, DimOverlaysSwitchTogetherAlsoWhenOneIsGone)
{
    auto const root = ShowOnCanvas(R"(<DimObjectsConnecter fill="">
        <Node name="gone" field="m_dimObjects"/><Node name="cover" field="m_dimObjects"/></DimObjectsConnecter>)");
    auto const connecter = root->FindDown<DimObjectsConnecter>();
    connecter->OnSetup();
    EXPECT_FALSE(Named(*root, "gone").IsActive() || Named(*root, "cover").IsActive());

    // The destroyed node is the first in the connecter's list, so an update that stopped at it
    // would never reach the cover.
    Named(*root, "gone").Destroy();
    StepFrames();
    connecter->UpdateUI(true);
    EXPECT_TRUE(Named(*root, "cover").IsActive());
}

TEST_F(ListWidgets, ChipsFadeAtEachEdgeBeyondWhichThereAreMore)
{
    auto const view = ShowWidget<CategoryAndTagsView>();
    auto const strip = view->Node().FindDown<ScrollView>();
    // The masks change over time, so half a second passes before their horizontal scales are read.
    // A scale of 1 means that more chips lie beyond that edge, 0 that there are none.
    auto const masks = [&]
    {
        StepSeconds(0.5);
        return std::pair(Named(view->Node(), "leftMask").Scale().X, Named(view->Node(), "rightMask").Scale().X);
    };
    view->OnSetup(CategoryAndTagsViewParameter{});
    view->SetCategoryAndTags(ContentCategory::Sports, ToList(std::vector<std::string>(12, "baseball")));
    EXPECT_EQ(masks(), std::pair(0.f, 1.f));
    strip->SetNormalizedPosition(0.5);
    EXPECT_EQ(masks(), std::pair(1.f, 1.f));
    strip->SetNormalizedPosition(0);
    EXPECT_EQ(masks(), std::pair(1.f, 0.f));

    // The blank tag gets no chip, and the two that remain fit into the strip, so both masks go
    // although the strip stood at its end before.
    view->SetCategoryAndTags(ContentCategory::None, {"a", " ", "b"});
    EXPECT_EQ(masks(), std::pair(0.f, 0.f));
    EXPECT_THAT(ShownTexts(view->Node()), ElementsAre("#a", "#b"));
}

}

}
