/*
 * Checks a list that makes rows only for the part of its items that is on the screen. ItemList
 * keeps its own items beside the list's count and passes each change on, so that ExpectSound can
 * compare the rows on the screen with what the items call for. TopsById notes where rows are
 * before a change, and ExpectMoved or a direct comparison tells how far they went. Most tests take
 * the list from the fixture; those on looping, broken rows and destruction within a layout pass
 * build their own.
 */
#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Stack.h"
#include "engine/lists/ListAdapter.h"
#include "engine/objects/Scene.h"
#include "engine/text/Text.h"
#include "tests/engine/lists/ListFixture.h"
#include "tests/engine/support/Drags.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

#include <random>

namespace Trellis::Testing
{
namespace
{

using testing::ElementsAre;

// These four repeat the height, spacing and padding in the XML of m_list and must change together
// with it.
constexpr float viewport = 1000;
constexpr float spacing = 10;
constexpr float topPadding = 30;
constexpr float bottomPadding = 50;

// Equality takes in Id and Height, so an item with a fresh Id differs from its predecessor even at
// the same height.
struct Item
{
    int Id = 0;
    float Height = 100;

    bool operator==(Item const&) const = default;
};

struct ItemHolder : ViewsHolder
{
    void SetHeight(float height) const
    {
        // Changes only the hint; the row takes the height when it is next laid out.
        Root().ChangeHints([height](LayoutHints& hints) { hints.PreferredHeight = height; });
    }

    int Id = -1;
};

// Its rows learn their height only when they are bound.
class ItemList final : public ListAdapter<ItemHolder>
{
public:
    // Ids go on from the last fill and are never used twice, so an id names one item for the whole
    // test. After the first fill of a list, id and index are the same.
    void Fill(int count, std::function<float(int)> const& heightOf = [](int) { return 100.0f; })
    {
        Items.clear();
        for (int i = 0; i < count; ++i)
            Items.push_back({m_nextId++, heightOf(i)});
        // Comes after the items are in place, because the list binds rows during this call and
        // UpdateViewsHolder reads them from Items.
        ResetItems(count);
    }

    // Items and the list must change by the same index and count, items first, since rows may be
    // bound before InsertItems returns. The edge says which side of the change keeps its place on
    // the screen.
    void Add(int index, int count, float height, StillEdge edge = StillEdge::Start)
    {
        for (int i = 0; i < count; ++i)
            Items.insert(Items.begin() + index + i, {m_nextId++, height});
        InsertItems(index, count, edge);
    }

    void Drop(int index, int count, StillEdge edge = StillEdge::Start)
    {
        Items.erase(Items.begin() + index, Items.begin() + index + count);
        RemoveItems(index, count, edge);
    }

    // As a list that is read again, with other items from this one on.
    void ReadAgain(int index, int count, float height)
    {
        auto const former = Items;
        // With 10 items, an index of 4 and a count of 8, items 0 to 3 stay and four new ones
        // follow. The index may not exceed the present size, or resize would add items with an Id
        // of 0.
        Items.resize(index);
        while (std::ssize(Items) < count)
            Items.push_back({m_nextId++, height});
        RenewItems(former, Items);
    }

    // Holds only the rows on the screen, so at() with the id of another item throws and fails the
    // test.
    std::map<int, float> TopsById() const
    {
        std::map<int, float> tops;
        for (auto const& holder : VisibleHolders())
            tops[holder.Id] = TopOf(holder.Root());
        return tops;
    }

    std::vector<Item> Items;
    int Created = 0;
    int Bound = 0;

private:
    void OnViewsHolderCreated(ItemHolder&) override { ++Created; }

    void UpdateViewsHolder(ItemHolder& holder) override
    {
        // at() throws when the list asks for an index that Items lacks, which shows at once that
        // the two have come apart.
        auto const& item = Items.at(holder.ItemIndex());
        holder.Id = item.Id;
        holder.SetHeight(item.Height);
        ++Bound;
    }

    int m_nextId = 0;
};

TRELLIS_COMPONENT(ItemList);

float MixedHeight(int index)
{
    // The product comes first, then the remainder, so heights run from 40 to 299: index 10 gives
    // 40 + 370 % 260 = 150.
    return static_cast<float>(40 + index * 37 % 260);
}

class RecyclingListTest : public testing::Test
{
protected:
    // The rows on the screen are exactly the items that belong there: in order, bound, at their own height, without a gap.
    void ExpectSound() const
    {
        ASSERT_EQ(m_list->ItemCount(), std::ssize(m_list->Items));
        ASSERT_EQ(m_list->VisibleRows().empty(), m_list->Items.empty());
        // An active child that is not among the visible rows would be a leftover that is still
        // drawn.
        ASSERT_EQ(std::ranges::count_if(m_list->Content().Children(), &SceneObject::IsActive), std::ssize(m_list->VisibleRows()));
        if (m_list->Items.empty())
            return;

        auto const first = m_list->VisibleRows().front()->ItemIndex();
        auto const firstTop = TopOf(m_list->VisibleRows().front()->Root());
        auto index = first;
        auto top = firstTop;
        for (auto const& holder : m_list->VisibleHolders())
        {
            auto const& item = m_list->Items.at(index);
            // Indexes must go up by one from the first visible row, which rules out gaps and
            // duplicates.
            ASSERT_EQ(holder.ItemIndex(), index++);
            ASSERT_EQ(holder.Id, item.Id);
            ASSERT_NEAR(TopOf(holder.Root()), top, 0.01);
            ASSERT_NEAR(holder.Root().Size().Y, item.Height, 0.01);
            ASSERT_TRUE(top < viewport && top + item.Height > 0);
            top += item.Height + spacing;
        }
        // Nothing may be missing above: the first item can lie no lower than the padding, and
        // another first row no lower than the spacing, or the row before it would be in view.
        ASSERT_LE(firstTop, (first == 0 ? topPadding : spacing) + 0.1f);
        // A list that is shown whole may end above the lower edge of the viewport; otherwise the
        // rows have to reach it.
        auto const showsAll = first == 0 && std::abs(firstTop - topPadding) < 0.1f && index == m_list->ItemCount();
        // After the loop, top includes the spacing behind the last row. Behind the last item that
        // spacing is replaced by the bottom padding.
        if (!showsAll)
            ASSERT_GE(index == m_list->ItemCount() ? top - spacing + bottomPadding : top, viewport - 0.1f);
    }

    // Every row that was on the screen before and still is has moved by just this much.
    void ExpectMoved(std::map<int, float> const& before, float upwards) const
    {
        int compared = 0;
        for (auto const& [id, top] : m_list->TopsById())
        {
            if (!before.contains(id))
                continue;
            ASSERT_NEAR(before.at(id) - top, upwards, 0.01) << "item " << id;
            ++compared;
        }
        // Without a row in common the loop would have checked nothing and passed.
        ASSERT_GT(compared, 0);
    }

    Ref<ItemList> m_list
        = ShowElements<ItemList>(R"(<ItemList row="Test/Row" spacing="10" padding="30 20 50" left="0" right="0" top="0" height="1000"/>)");
};

TEST_F(RecyclingListTest, MakesRowsForTheViewportAloneAndBindsOnlyThoseThatEnter)
{
    m_list->Fill(10000);
    EXPECT_EQ(m_list->DefaultItemSize(), 100);
    EXPECT_EQ(m_list->ContentSize(), topPadding + 10000 * 110 - spacing + bottomPadding);
    // Row 8 starts at 30 + 8 * 110 = 910 and row 9 at 1020, past the viewport, so 9 rows are
    // bound.
    EXPECT_EQ(m_list->Bound, 9);
    EXPECT_EQ(m_list->VisibleRow(1)->Root().WorldRect(), (Rect{20, 1920 - 240, 1040, 100}));

    // In all 110 * 50 = 5500, which is 50 rows of 110, so just 50 more enter and the rows that
    // leave are used again for them.
    for (int step = 0; step < 110; ++step)
        m_list->ScrollBy(50);
    EXPECT_EQ(m_list->Bound, 9 + 50);
    EXPECT_LE(m_list->Created, 11);
    ExpectSound();
}

TEST_F(RecyclingListTest, ScrollingUpThroughUnmeasuredRowsNeverJumps)
{
    m_list->Fill(10000, MixedHeight);
    // Jumps over thousands of rows that were never bound, so their heights can only be estimated.
    // When they turn out different on the way up, the rows already on the screen must still move
    // by exactly 173.
    m_list->ScrollTo(9000);
    for (int step = 0; step < 300; ++step)
    {
        auto const before = m_list->TopsById();
        m_list->ScrollBy(-173);
        ASSERT_NO_FATAL_FAILURE(ExpectMoved(before, -173));
    }
    ExpectSound();
}

TEST_F(RecyclingListTest, ChangesKeepTheRightRowsStill)
{
    struct Case
    {
        char const* Name;
        std::function<void(ItemList&)> Change;
        // An index into the items as filled; the loop turns it into an id, because the change may
        // shift the index and ids grow from case to case.
        int StillId;
    };
    // Items 50 to 59 are on the screen.
    Case const cases[] = {
        {"insert before the viewport", [](auto& list) { list.Add(3, 40, 70); }, 55},
        {"insert at the row that is cut by the edge", [](auto& list) { list.Add(50, 2, 70); }, 50},
        {"insert within", [](auto& list) { list.Add(53, 2, 70); }, 52},
        {"insert within, end still", [](auto& list) { list.Add(53, 2, 170, StillEdge::End); }, 53},
        {"append", [](auto& list) { list.Add(100, 20, 70); }, 55},
        {"remove before the viewport", [](auto& list) { list.Drop(3, 40); }, 55},
        {"remove within", [](auto& list) { list.Drop(53, 2); }, 52},
        {"remove within, end still", [](auto& list) { list.Drop(53, 2, StillEdge::End); }, 55},
        {"reset to the same items", [](auto& list) { list.ResetItems(100); }, 55},
        {"a row grows",
            [](auto& list)
            {
                list.Items[53].Height = 400;
                list.RebindItem(53);
            },
            53},
        {"a row grows, end still",
            [](auto& list)
            {
                list.VisibleHolder(53)->SetHeight(list.Items[53].Height = 400);
                list.RemeasureItem(53, StillEdge::End);
            },
            54},
    };
    for (auto const& [name, change, stillIndex] : cases)
    {
        SCOPED_TRACE(name);
        m_list->Fill(100, [](int index) { return index % 2 ? 90.0f : 120.0f; });
        // Puts the middle of row 50 at the upper edge. The row is 120 high, so its top lies at -60
        // and it is cut by the edge.
        m_list->ScrollTo(50, 0, 0.5f);
        auto const id = m_list->Items[stillIndex].Id;
        auto const top = m_list->TopsById().at(id);
        change(*m_list);
        EXPECT_NEAR(m_list->TopsById().at(id), top, 0.01);
        ExpectSound();
    }
}

TEST_F(RecyclingListTest, ItemsInsertedAtARestingEdgeComeIntoView)
{
    m_list->Fill(30);
    // At rest at the very start the new items come into view, whereas an insertion above the
    // viewport further down leaves the rows still.
    m_list->Add(0, 2, 333);
    EXPECT_EQ(m_list->Position(), 0);

    // 0 is the end of the list and 1 its start. Index 32 below is therefore the place behind the
    // last item, after 30 + 2.
    m_list->SetNormalizedPosition(0);
    m_list->Add(32, 3, 217, StillEdge::End);
    EXPECT_NEAR(m_list->DistanceToEnd(), 0, 0.01);
    ExpectSound();
}

TEST_F(RecyclingListTest, FollowsARowWhoseContentChangesLater)
{
    m_list->Fill(30);
    // Changes the row behind the list's back, without RebindItem or RemeasureItem; the list has to
    // notice it by the next frame.
    m_list->VisibleHolder(2)->SetHeight(m_list->Items[2].Height = 20);
    StepFrames();
    ExpectSound();
}

TEST_F(RecyclingListTest, AgreesWithAPlainModelThroughRandomOperations)
{
    // The fixed seed makes each run take the same steps, so the step number in a failure message
    // can be found again.
    std::mt19937 random(7);
    // The limit is included: upTo(2) gives 0, 1 or 2.
    auto const upTo = [&](int limit) { return static_cast<int>(random() % static_cast<unsigned>(limit + 1)); };
    // One time in ten the height may reach 1405, more than the viewport, otherwise 255. The unused
    // parameter lets the lambda also serve as heightOf for Fill.
    auto const height = [&](int = 0) { return static_cast<float>(5 + upTo(upTo(9) ? 250 : 1400)); };
    auto const point = [&] { return static_cast<float>(upTo(4)) / 4; };
    for (int step = 0; step < 4000; ++step)
    {
        auto const count = m_list->ItemCount();
        // From 3 before the first visible row to 9 after it, since changes near the viewport are
        // the harder ones. The result may equal count, which is valid for an insertion at the end;
        // Drop then gets a count of 0, and rebinding is skipped.
        auto const nearView = std::clamp((count ? m_list->VisibleRows().front()->ItemIndex() : 0) + upTo(12) - 3, 0, count);
        auto const index = upTo(2) ? nearView : upTo(count);
        auto const edge = upTo(1) ? StillEdge::Start : StillEdge::End;
        auto const operation = upTo(40);
        if (operation == 0)
            m_list->Fill(upTo(1) ? upTo(8) : upTo(200), height);
        else if (operation < 10)
            m_list->Add(index, upTo(6), height(), edge);
        else if (operation < 19)
            m_list->Drop(index, upTo(std::min(count - index, upTo(9) ? 4 : 40)), edge);
        else if (operation < 28)
            m_list->ScrollBy(upTo(3000) - 1500);
        else if (operation < 32)
            m_list->ScrollTo(index, point(), point());
        else if (operation < 34)
            m_list->SetNormalizedPosition(point());
        else if (operation < 36)
            m_list->ReadAgain(index, std::max(index, count + upTo(20) - 10), height());
        else if (index < count)
        {
            m_list->Items[index].Height = height();
            m_list->RebindItem(index);
        }
        // ExpectSound's own assertions only leave ExpectSound; this one also ends the test, before
        // later steps bury the first failure.
        ASSERT_NO_FATAL_FAILURE(ExpectSound()) << "step " << step << ", operation " << operation;
    }
}

TEST_F(RecyclingListTest, ScrollsAPointOfAnUnmeasuredRowToAPointOfTheViewport)
{
    for (auto const isSmooth : {false, true})
    {
        m_list->Fill(0);
        m_list->Fill(500, MixedHeight);
        for (auto const [index, viewportPoint, itemPoint] :
            {std::tuple{300, 0.75f, 0.8f}, {120, 0.5f, 0.5f}, {127, 1.0f, 1.0f}, {40, 0.0f, 0.0f}})
        {
            if (isSmooth)
            {
                // Three frames must leave the scroll under way, and eight in all must cover its
                // 0.25 seconds.
                m_list->SmoothScrollTo(index, 0.25f, viewportPoint, itemPoint);
                StepFrames(3);
                EXPECT_TRUE(m_list->IsSmoothScrolling());
                StepFrames(5);
            }
            else
            {
                m_list->ScrollTo(index, viewportPoint, itemPoint);
            }
            ASSERT_TRUE(m_list->VisibleRow(index));
            // Item 300 is 220 high, so its point 0.8 lies 176 below its top; for that to be at
            // 750, the top must be at 574.
            EXPECT_NEAR(TopOf(m_list->VisibleRow(index)->Root()) + MixedHeight(index) * itemPoint, viewport * viewportPoint, 0.01);
        }
        // The last item at the lower edge and the first at the upper one mean the very ends of the
        // list, padding included.
        m_list->ScrollTo(499, 1, 1);
        EXPECT_EQ(m_list->NormalizedPosition(), 0);
        m_list->ScrollTo(0);
        EXPECT_EQ(m_list->NormalizedPosition(), 1);
    }
}

TEST_F(RecyclingListTest, ASmoothScrollFollowsItsItemThroughAnInsertion)
{
    m_list->Fill(100);
    m_list->SmoothScrollTo(60, 0.25f);
    StepFrames(2);
    m_list->Add(10, 5, 100);
    StepFrames(10);
    // 60 is the id of the target, which the insertion has moved to index 65.
    EXPECT_NEAR(m_list->TopsById().at(60), 0, 0.01);
}

TEST_F(RecyclingListTest, TellsOnWhichSideARowJutsOut)
{
    m_list->Fill(100);
    m_list->ScrollTo(10);
    EXPECT_EQ(m_list->SignedVisibility(10), 0);
    // Row 10 lies from 0 to 100, so a margin of 16 leaves 16 of it above. Row 19 ends at 1090,
    // which is 106 below 1000 - 16.
    EXPECT_EQ(m_list->SignedVisibility(10, 16), -16);
    EXPECT_EQ(m_list->SignedVisibility(19, 16), 106);
    // The middle of row 14 is at 490 and that of row 15 at 600; 490 is nearer to 500.
    EXPECT_EQ(m_list->RowNearest(0.5f, 0.5f)->ItemIndex(), 14);
}

TEST_F(RecyclingListTest, ARowThatIsTakenOutIsLeftAloneUntilTheNextReset)
{
    m_list->Fill(100);
    auto const item = m_list->Items[2];
    // The item goes first, as TakeOut counts it as removed and may bind a row that takes the
    // place.
    m_list->Items.erase(m_list->Items.begin() + 2);
    auto const row = m_list->TakeOut(2).As<ItemHolder>();
    // Moved out of the content, the row no longer scrolls along and stays at its 30 + 2 * 110 =
    // 250.
    row->Root().SetParentKeepingWorldPose(m_list->Node().Parent());
    m_list->ScrollTo(50);
    EXPECT_EQ(row->Id, item.Id);
    EXPECT_EQ(TopOf(row->Root()), 250);
    EXPECT_TRUE(row->Root().IsActive());

    m_list->ResetItems(99);
    // The reset ends the loan: the row goes back under the content, to be used again.
    EXPECT_EQ(row->Root().Parent(), &m_list->Content());
    ExpectSound();

    m_list->Items.erase(m_list->Items.begin() + 53);
    Ref<SceneObject> const root = &m_list->TakeOut(53)->Root();
    root->SetParent(m_list->Node().Parent());
    m_list->Node().Destroy();
    // A row that is taken out still belongs to the list and is destroyed with it, even under
    // another parent.
    EXPECT_FALSE(root);
}

TEST_F(RecyclingListTest, ARowInWhichSomebodyTypesIsKeptOutOfView)
{
    m_list->Fill(100);
    auto const* const row = m_list->VisibleHolder(2);
    Input::Select(&row->Root());
    m_list->ScrollBy(5000);
    // The selected row is out of view, yet its index must follow the insertion from 2 to 3, and
    // the same holder must serve the item when it comes back.
    m_list->Add(0, 1, 100);
    EXPECT_EQ(Input::Selected().Get(), &row->Root());
    EXPECT_EQ(row->ItemIndex(), 3);
    m_list->ScrollTo(0);
    EXPECT_EQ(m_list->VisibleHolder(3), row);
    ExpectSound();

    m_list->ScrollBy(5000);
    Input::Select(nullptr);
    StepFrames();
    ExpectSound();
    m_list->ScrollTo(0);
    Input::Select(&m_list->VisibleHolder(3)->Root());
    m_list->ScrollBy(5000);
    // The item of the selected row is gone, so there is nothing left to keep and the selection
    // ends.
    m_list->Drop(3, 1);
    EXPECT_FALSE(Input::Selected());
    ExpectSound();
}

TEST_F(RecyclingListTest, AFlingGoesOnWhenAPageIsAppended)
{
    m_list->Fill(40);
    Swipe({540, 1000}, {0, 700});
    // 40 rows make 4470 of content and so 3470 to scroll; the new page arrives while the list is
    // still moving.
    m_list->Add(40, 40, 100);
    auto const position = m_list->Position();
    StepSeconds(3);
    EXPECT_GT(m_list->Position(), position + 1000);
    ExpectSound();
}

TEST_F(RecyclingListTest, RefusesChangesThatWouldCorruptIt)
{
    m_list->Fill(5);
    // Index 5 would be an append, 6 leaves a hole. The removal below would end at 6 of 5 items.
    // Calling the list directly leaves Items as it is, in step with the refused change.
    EXPECT_THROW(m_list->InsertItems(6, 1), std::out_of_range);
    EXPECT_THROW(m_list->RemoveItems(3, 3), std::out_of_range);
    // A change from within a binding is refused with an exception that comes out of RebindItems.
    // The list must be usable afterwards, as the Drop below shows.
    auto connection = m_list->RowBound.Connect(m_list.Get(), [this](auto&) { m_list->RemoveItems(0, 1); });
    EXPECT_THROW(m_list->RebindItems(), InvalidOperation);
    connection.Disconnect();
    m_list->Drop(0, 1);
    ExpectSound();
}

TEST_F(RecyclingListTest, MayBeDestroyedByARowThatIsBeingBound)
{
    m_list->Fill(50);
    int lastIndex = -1;
    m_list->RowBound.Connect(m_list.Get(),
        [&](ViewsHolder& row)
        {
            m_list->Node().Destroy();
            // The holder must outlive the list's node until the handler returns. A further row
            // being bound would overwrite the 20.
            lastIndex = row.ItemIndex();
        });
    m_list->ScrollTo(20);
    StepFrames();
    EXPECT_EQ(lastIndex, 20);
}

TEST(RecyclingListInLayout, ARowMayDestroyTheWholePageInTheMiddleOfALayoutPass)
{
    LogCapture const log;
    auto const page = ShowElements<Column>(R"(<Column fill=""><List row="Test/Row" height="100"/><Text floating="true"/></Column>)");
    auto const list = page->Node().FindDown<RecyclingList>();
    list->ResetItems(50);
    // Connected after the first fill, so the handler first runs when the taller list binds more
    // rows in the layout pass below. The changed text gives that pass another element of the
    // destroyed page to deal with.
    list->RowBound.Connect(list.Get(), [&](ViewsHolder&) { page->Node().Destroy(); });
    list->Node().ChangeHints([](LayoutHints& hints) { hints.PreferredHeight = 500; });
    page->Node().FindDown<Text>()->SetText("Still to be measured");
    Scene::LayOutNow();
    EXPECT_FALSE(page);
    EXPECT_TRUE(log.Lines().empty());
}

TEST_F(RecyclingListTest, IsFilledWhileInactiveAndFollowsItsViewport)
{
    m_list->Node().SetActive(false);
    m_list->Fill(50, MixedHeight);
    m_list->Node().SetActive(true);
    m_list->Node().SetSizeAlong(Axis::Vertical, 100);
    StepFrames();
    // Row 0 lies from 30 to 70 and row 1 starts at 80, but row 2 would start at 167, past the
    // height of 100.
    EXPECT_EQ(m_list->VisibleRows().size(), 2u);
}

TEST(RecyclingListLoop, RepeatsItsItemsInBothDirectionsAndReturnsToAPlainList)
{
    auto const list = ShowElements<RecyclingList>(R"(<List row="Test/Row" left="0" right="0" top="0" height="250"/>)");
    list->ResetItems(4);
    list->SetLooping(true);
    // One round is 400 long. At -150 item 2 is half above the edge, and item 0 follows on item 3.
    list->ScrollBy(-150);
    EXPECT_THAT(VisibleIndexes(*list), ElementsAre(2, 3, 0));
    // Leads to 4300, which is ten rounds and 300, so item 3 is at the top and item 0 lies 100
    // below.
    list->ScrollBy(4000 + 150 + 300);
    EXPECT_THAT(VisibleIndexes(*list), ElementsAre(3, 0, 1));
    EXPECT_EQ(list->DistanceTo(0, 0, 0), 100);

    list->InsertItems(4, 1);
    EXPECT_THAT(VisibleIndexes(*list), ElementsAre(3, 4, 0));
    // Five rows of 100 in a viewport of 250 can scroll by 250 at most, so the 300 that had item 3
    // at the top is drawn back to the end.
    list->SetLooping(false);
    EXPECT_THAT(VisibleIndexes(*list), ElementsAre(2, 3, 4));
}

TEST(RecyclingList, BrokenRowLayoutIsReportedOnce)
{
    LogCapture const log;
    DefineLayout("Test/BrokenRow", R"(<Column spacing="nan"/>)");
    auto const list = ShowElements<RecyclingList>(R"(<List row="Test/BrokenRow" rowSize="100" fill=""/>)");
    // Init, the reset and the frames each give the list an occasion to report the layout, but one
    // line is expected.
    list->Init();
    list->ResetItems(5);
    StepFrames(3);
    EXPECT_THAT(log.Lines(), ElementsAre(testing::HasSubstr("Test/BrokenRow.xml:1")));
}

}
}
