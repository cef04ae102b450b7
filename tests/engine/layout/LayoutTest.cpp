/*
 * Checks the layout engine by building small pages from XML and comparing the places that come
 * out. Build puts the elements on a page of 1000 x 800, and Places turns the rects of the objects
 * with one-letter names into a single string, so that a whole arrangement is compared at once.
 * Words plays the part of content that wraps, and its counters show how much work a change caused.
 * The canvas tests look at scaling to the screen and at the order of the layers instead.
 */
#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Platform.h"
#include "tests/engine/support/Frames.h"

#include <fmt/ranges.h>
#include <gmock/gmock.h>

namespace Trellis::Testing
{

namespace
{

// Wraps like a text of 10 units a line.
class Words : public Component
{
public:
    // Raised by MeasureWidth and MeasureHeight alike, so it tells that the element was measured,
    // not in which direction.
    int Measurings = 0;
    int Arrangings = 0;
    int Resizings = 0;

    // Has to invalidate the layout itself, since a plain field gives no notice when it changes.
    // The tests then settle the layout with StepFrames.
    void SetLength(float length)
    {
        m_length = length;
        Node().InvalidateLayout();
    }

    std::optional<float> MeasureWidth() override { return ++Measurings, m_length; }
    // A length of 250 in a width of 100 makes 3 lines and so a height of 30. The lower bound of 1
    // keeps a width of zero out of the division.
    std::optional<float> MeasureHeight(float width) override { return ++Measurings, 10 * std::ceil(m_length / std::max(width, 1.0f)); }
    void Arrange() override { ++Arrangings; }

private:
    void OnRectChanged() override { ++Resizings; }

    float m_length = 0;

    TRELLIS_DESCRIBE(Words, m_length);
};

TRELLIS_COMPONENT(Words);

Ref<SceneObject> Build(std::string_view xml)
{
    // The pivot in the upper left corner puts the top of the page at height 0, so what lies below
    // it has a negative height, which CollectPlaces turns round.
    DefineLayout("Page", fmt::format(R"(<Node width="1000" height="800" pivot="0 1" left="0" top="0">{}</Node>)", xml));
    return Instantiate("Page");
}

// "left,top,width,height" of a, b, c and d, counted from the upper left corner of the page.
void CollectPlaces(SceneObject const& object, std::vector<std::string>& places)
{
    // A longer name keeps an object, such as Page or words, out of the string, but its children
    // are still visited. A parent is listed before its children.
    if (auto const rect = object.WorldRect(); object.Name().size() == 1)
        places.push_back(
            fmt::format("{},{},{},{}", std::lround(rect.X), std::lround(-rect.Top()), std::lround(rect.Width), std::lround(rect.Height)));
    for (auto const& child : object.Children())
        CollectPlaces(*child, places);
}

std::string Places(SceneObject const& page)
{
    std::vector<std::string> places;
    CollectPlaces(page, places);
    return fmt::format("{}", fmt::join(places, " "));
}

TEST(Layout, PlacesElementsAsWritten)
{
    // In the filled column, a and c take 150 of the inner height of 780, two gaps take 10 and the
    // upper margin of c takes 15, which leaves 605 for b; the inactive node gets neither room nor
    // a gap. In the weighted row, c stops at its limit of 200 and the other 800 are split 1 to 3
    // between a and b. In the grid of two columns, d is 490 / 7 = 70 high and, alone in its row,
    // is centred at (1000 - 490) / 2 = 255.
    std::pair<char const*, char const*> const cases[] = {
        {R"(<Node name="a" left="64" top="100" width="200" height="50"/>)", "64,100,200,50"},
        {R"(<Node name="a" right="64" bottom="100" width="200" height="50"/>)", "736,650,200,50"},
        {R"(<Node name="a" top="144" fill="" left="64"/>)", "64,144,936,656"},
        {R"(<Node name="a" width="200" height="50" centreY="-75"/>)", "400,300,200,50"},
        {R"(<Node name="a" left="25%" width="50%" top="0" aspect="2"/>)", "250,0,500,250"},
        {R"(<Words name="a" length="2500" fill="x" bottom="0"/>)", "0,770,1000,30"},
        {R"(<Words name="a" length="300" maxWidth="100" minHeight="44" right="0" top="0"/>)", "900,0,100,44"},
        {R"(<Node name="a" left="0" top="0"><Words name="b" length="80" left="28" right="28" top="8" bottom="8"/>
            <Node floating="" width="500" height="500"/></Node>)",
            "0,0,136,26 28,8,80,10"},
        {R"(<Node name="a" style="top-bar" top="0" height="100"/>)", "0,0,1000,100"},
        {R"(<Column fill="" padding="10 20" spacing="5"><Node name="a" height="100"/><Node active="false" height="9"/>
            <Node name="b" fill="" left="30"/><Node name="c" width="100" height="50" top="15"/></Column>)",
            "20,10,960,100 50,115,930,605 450,740,100,50"},
        {R"(<Column name="a" width="100" align="End"><Words name="b" length="40"/><Words name="c" length="250"/></Column>)",
            "450,380,100,40 510,380,40,10 450,390,100,30"},
        {R"(<Row fill="x" top="0" height="100"><Node name="a" weight="1" height="20"/><Node name="b" weight="3" fill="y"/>
            <Node name="c" weight="4" maxWidth="200" height="20" bottom="0"/></Row>)",
            "0,40,200,20 200,0,600,100 800,80,200,20"},
        {R"(<Row fill="x" top="0" justify="End" spacing="10"><Words name="a" length="90"/><Node name="b" width="30" height="30"/></Row>)",
            "870,10,90,10 970,0,30,30"},
        {R"(<Row fill="x" top="0"><Words name="a" length="40"/><Words name="b" length="1500"/><Node name="c" width="60" height="20"/></Row>)",
            "0,5,40,10 40,0,900,20 940,0,60,20"},
        {R"(<Grid name="a" fill="x" top="0" columns="2" spacing="20 8" justify="Center"><Node name="b" height="30"/>
            <Node name="c" height="50"/><Node name="d" aspect="7"/></Grid>)",
            "0,0,1000,128 0,0,490,50 510,0,490,50 255,58,490,70"},
        {R"(<Grid fill="" cellSize="400 100"><Node/><Node name="a"/><Node name="b"/></Grid>)", "400,0,400,100 0,100,400,100"},
    };
    for (auto const& [xml, expected] : cases)
        EXPECT_EQ(Places(*Build(xml)), expected) << xml;
}

TEST(Layout, FollowsChangesOfContentActivityAndSize)
{
    auto const page = Build(R"(<Column name="a" left="0" top="0" width="100">
        <Node name="b"><Words name="words" length="50" fill=""/></Node><Node name="c" height="30"/><Node name="d" height="5"/></Column>)");
    auto const words = page->FindDown<Words>();

    words->SetLength(250);
    StepFrames();
    EXPECT_EQ(Places(*page), "0,0,100,65 0,0,100,30 0,30,100,30 0,60,100,5");
    // The counter runs from construction on, so building, the new length and the frame brought a
    // single change of rect between them.
    EXPECT_EQ(words->Resizings, 1);

    page->Child("a/c")->SetSizeAlong(Axis::Vertical, 70);
    page->Child("a/d")->Destroy();
    // Settles the layout without a frame. Though called on c, it also brings the column above up
    // to date, which becomes 30 + 70 = 100 high.
    page->Child("a/c")->LayOutNow();
    EXPECT_EQ(Places(*page), "0,0,100,100 0,0,100,30 0,30,100,70");

    page->Child("a/b")->SetActive(false);
    // Set while b is inactive, the length must still be in force when b returns and the column
    // grows from 70 to 80.
    words->SetLength(10);
    StepFrames();
    EXPECT_EQ(page->Child("a")->Size().Y, 70);
    page->Child("a/b")->SetActive(true);
    StepFrames();
    EXPECT_EQ(Places(*page), "0,0,100,80 0,0,100,10 0,10,100,70");
}

TEST(Layout, StillFramesAndMovesLayOutNothingAndAChangeStaysInItsBox)
{
    auto const page = Build(R"(<Column with="Words" fill=""><Words name="title" length="50"/>
        <Node name="list" fill=""><Words name="row" length="70"/></Node></Column>)");
    auto const all = page->FindAllDown<Words>();
    // Reading clears both counters, so each call tells the work done since the last one.
    auto const work = [&](size_t index) { return std::exchange(all[index]->Measurings, 0) + std::exchange(all[index]->Arrangings, 0); };
    auto& row = all[2]->Node();
    row.Place({0, 0}, {1000, 10});
    StepFrames();
    work(0), work(1), work(2);

    auto const version = Scene::DrawingVersion();
    StepFrames(3);
    EXPECT_EQ(Scene::DrawingVersion(), version);
    // Only the position differs, the size stays 1000 x 10: the scene must be drawn again, but
    // nothing is measured or arranged.
    row.Place({0, 37}, {1000, 10});
    StepFrames();
    EXPECT_GT(Scene::DrawingVersion(), version);
    EXPECT_EQ(work(0) + work(1) + work(2), 0);

    // The list takes its size from the column that it fills, not from the row, so the change need
    // not go further up.
    all[2]->SetLength(5000);
    StepFrames();
    EXPECT_EQ(work(0) + work(1), 0);
    EXPECT_GT(work(2), 0);
}

TEST(Canvas, ExpandsOverTheScreenAndFollowsScreenAndScaler)
{
    Platform::Get().SetScreenSize({540, 1200});
    DefineLayout("Screen", R"(<Canvas><Node name="bar" fill="x" bottom="0" height="100"/></Canvas>)");
    auto const canvas = Instantiate<Canvas>("Screen");
    // The canvas has two units to a pixel here, so the bar's height of 100 becomes 50 on the
    // screen.
    EXPECT_EQ(canvas->Node().Size(), (Vec2{1080, 2400}));
    EXPECT_EQ(canvas->Node().Child("bar")->WorldRect(), (Rect{0, 0, 540, 50}));

    Platform::Get().SetScreenSize({1920, 960});
    EXPECT_EQ(canvas->Node().Size(), (Vec2{3840, 1920}));
    canvas->SetScaler({.ReferenceSize = {1920, 480}});
    // The width gives 1920 / 1920 = 1 and the height 960 / 480 = 2; the bar at its full 100 shows
    // that the scale is 1.
    EXPECT_EQ(canvas->Node().Child("bar")->WorldRect(), (Rect{0, 0, 1920, 100}));
}

TEST(Canvas, LayersAreSortedByOrderAndThenByAge)
{
    auto const page = Build(R"(<Canvas name="a" order="1000"><Canvas name="x"/><Canvas name="d" overridesOrder="" order="30000"/></Canvas>
        <Canvas name="b" order="1000"/><Canvas name="c"/>)");
    auto const layers = []
    {
        std::string names;
        for (auto const* const canvas : Canvas::Sorted())
            names += canvas->Node().Name();
        return names;
    };
    // x lies inside a without overriding the order, so it is no layer of its own, while d does and
    // comes last with 30000. a and b share 1000 and stand in the order in which they were written.
    EXPECT_EQ(layers(), "cabd");

    page->Child("a")->SetActive(false);
    EXPECT_EQ(layers(), "cb");
    page->Child("a")->SetActive(true);
    // Coming back makes a the younger of the two at 1000, so it now follows b.
    EXPECT_EQ(layers(), "cbad");
    // Under c, b becomes a nested canvas like x and drops out of the layers.
    page->Child("b")->SetParent(page->Child("c").Get());
    page->Child("a/d")->Destroy();
    EXPECT_EQ(layers(), "ca");
}

}

}
