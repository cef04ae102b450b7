#include "engine/layout/Instantiate.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Stack.h"
#include "engine/storage/Resources.h"

#include <gmock/gmock.h>

namespace Trellis::Testing
{

namespace
{

using testing::ElementsAre;
using testing::IsEmpty;

struct SampleTab
{
    Ref<SceneObject> Root;
    Ref<Row> Label;
    int Number = 0;

    TRELLIS_DESCRIBE(SampleTab, Root, Label, Number);
};

struct SampleBase : Component
{
    Ref<SceneObject> m_title;
    Color m_color;

    TRELLIS_DESCRIBE(SampleBase, m_title, m_color);
};

struct SampleView : SampleBase
{
    OptionalRef<Column> m_list;
    std::vector<Ref<SceneObject>> m_dots;
    std::vector<SampleTab> m_tabs;
    Insets m_insets;
    std::vector<float> m_steps;
    Alignment m_side = Alignment::Start;
    int RunTimeValue = 0;

    TRELLIS_DESCRIBE(SampleView, m_list, m_dots, m_tabs, m_insets, m_steps, m_side);
};

struct SampleCaretMaker : Component
{
    void OnCreated() override { SceneObject::Create("caret", &Node()); }
};

TRELLIS_COMPONENT(SampleBase, .Brings = "Column");
TRELLIS_COMPONENT(SampleView, .Alias = "Sample");
TRELLIS_COMPONENT(SampleCaretMaker);

constexpr auto sampleLayout = R"(
    <Sample colour="accent 50%" insets="1 2 3" steps="1, 2.5" side="end" spacing="7" field="m_list">
      <Node field="m_title m_dots"/>
      <SampleCaretMaker field="m_dots" name="input"/>
      <Node field="m_tabs Root" number="4"><Row field="Label"/></Node>
      <Row field="m_tabs[1].Root m_tabs[1].Label"/>
    </Sample>)";

TEST(Instantiate, FillsOwnAndInheritedMembers)
{
    DefineLayout("Views/Sample", sampleLayout);
    auto const view = Instantiate<SampleView>("Views/Sample");
    auto const& root = view->Node();

    EXPECT_EQ(root.Name(), "Sample");
    EXPECT_EQ(view->m_color.ToHexRgba(), "FE396780");
    EXPECT_EQ(view->m_insets, (Insets{.Left = 2, .Top = 1, .Right = 2, .Bottom = 3}));
    EXPECT_THAT(view->m_steps, ElementsAre(1, 2.5));
    EXPECT_EQ(view->m_side, Alignment::End);
    EXPECT_EQ(view->m_list->Spacing(), 7);
    EXPECT_THAT(view->m_dots, ElementsAre(view->m_title, root.Child("input")));
    ASSERT_EQ(view->m_tabs.size(), 2u);
    EXPECT_EQ(view->m_tabs[0].Number, 4);
    EXPECT_EQ(view->m_tabs[0].Label->Node().Parent(), view->m_tabs[0].Root.Get());
    EXPECT_EQ(view->m_tabs[1].Root->SiblingIndex(), 3);
}

TEST(Instantiate, AnIncludeBindsInsideItselfTakesChildrenAtItsSlotAndIsOverruled)
{
    Resources::AddText("Styles/Sample.xml", R"(<Styles><Style name="sample-wide" width="500" spacing="3"/></Styles>)");
    DefineLayout(
        "Frame", R"(<SampleBase width="10" height="20" spacing="1"><Node field="m_title"/><Row name="body"><Slot/></Row></SampleBase>)");
    DefineLayout("Outer", R"(
        <SampleView>
          <Include layout="Frame" field="m_title" name="first" style="sample-wide" spacing="9"><Node field="m_dots" name="dot"/></Include>
          <Include layout="Frame" with="SampleView"/>
        </SampleView>)");
    auto const view = Instantiate<SampleView>("Outer");

    auto const first = view->m_title;
    EXPECT_EQ(first->Size(), (Vec2{500, 20}));
    EXPECT_EQ(first->Find<Column>()->Spacing(), 9);
    EXPECT_EQ(first->Find<SampleBase>()->m_title, first->Child("title"));
    EXPECT_THAT(view->m_dots, ElementsAre(first->Child("body/dot")));
    EXPECT_EQ(view->Node().Child("Frame")->FindAllDown<SampleBase>().size(), 1u);
    EXPECT_TRUE(view->Node().Child("Frame")->Find<SampleView>());
}

TEST(Instantiate, AnErrorNamesFileAndLineAndLeavesNothing)
{
    Resources::AddText("Styles/Sample.xml", R"(<Styles><Style name="sample-loop" style="sample-loop"/></Styles>)");
    DefineLayout("Circle", "<Node>\n<Include layout=\"Circle\"/></Node>");
    std::pair<char const*, char const*> const cases[] = {
        {"<Txet/>", "Bad.xml:2: <Txet> there is no component Txet"},
        {"<Node with=\"Stack\"/>", "Bad.xml:2: <Node> Stack cannot be made by name"},
        {"<Row spcing=\"1\"/>", "Bad.xml:2: <Row> nothing takes the attribute spcing"},
        {"<Row spacing=\"wide\"/>", "Bad.xml:2: <Row> spacing=\"wide\": the value is not valid"},
        {"<Row top=\"1px\"/>", "Bad.xml:2: <Row> top=\"1px\": the value is not valid"},
        {"<Row top=\"1\" top=\"2\"/>", "Bad.xml:2: <Row> top is given twice"},
        {"<Row style=\"nice\"/>", "Bad.xml:2: <Row> there is no style nice"},
        {"<Row style=\"bold\"/>", "Bad.xml:2: <Row> nothing takes the attribute bold of style bold"},
        {"<Row style=\"sample-loop\"/>", "Styles/Sample.xml:1: <Style> builds on itself"},
        {"<Row field=\"m_leter\"/>", "Bad.xml:2: <Row> no enclosing component has a member m_leter"},
        {"<Row field=\"m_list\"/>", "Bad.xml:2: <Row> has no component of the type of m_list"},
        {"<Row field=\"m_title\"/>", "Bad.xml:2: <Row> m_title is bound twice"},
        {"<SampleBase/>", "Bad.xml:2: <SampleBase> no element is bound to m_title"},
        {"<Row field=\"m_tabs Root\"/>", "Bad.xml:1: <SampleView> no element is bound to m_tabs[0].Label"},
        {"<Row field=\"m_tabs\"><Row field=\"m_tabs\"/></Row>", "Bad.xml:2: <Row> a vector cannot grow inside one of its own records"},
        {"<Include layout=\"Nowhere\"/>", "Bad.xml:2: <Include> there is no layout \"Nowhere\""},
        {"<Include layout=\"Circle\"/>", "Circle.xml:2: <Include> includes itself"},
        {"<Row>words</Row>", "Bad.xml:2: <Row> holds loose text"},
        {"<Row>", "Bad.xml:3: Start-end tags mismatch"},
    };
    for (auto const& [xml, message] : cases)
    {
        DefineLayout("Bad", fmt::format("<SampleView><Node field=\"m_title\"/>\n{}\n</SampleView>", xml));
        EXPECT_THAT([] { Instantiate("Bad"); }, testing::ThrowsMessage<LayoutError>(testing::StrEq(message)));
        EXPECT_THAT(SceneObject::Roots(), IsEmpty());
    }

    DefineLayout("Plain", "<Node/>");
    EXPECT_THROW(Instantiate<SampleView>("Plain"), LayoutError);
    EXPECT_THROW(Instantiate("Nowhere"), LayoutError);
    EXPECT_THAT(SceneObject::Roots(), IsEmpty());
}

TEST(Duplicate, CopiesSetValuesLeadsInnerReferencesInwardsAndStartsTheRestAfresh)
{
    DefineLayout("Sample", sampleLayout);
    auto const outside = SceneObject::Create("outside");
    auto const original = Instantiate<SampleView>("Sample", outside.Get());
    original->m_title = outside;
    original->m_list->SetSpacing(11);
    original->RunTimeValue = 5;
    original->Node().SetOpacity(0.5f);

    auto const copy = Duplicate(*original);
    EXPECT_EQ(copy->Node().SiblingIndex(), 1);
    EXPECT_EQ(copy->Node().Opacity(), 0.5f);
    EXPECT_EQ(copy->m_list, copy->Node().Find<Column>());
    EXPECT_EQ(copy->m_list->Spacing(), 11);
    EXPECT_EQ(copy->m_title, outside);
    EXPECT_TRUE(copy->m_tabs.at(0).Label->Node().IsWithin(copy->Node()));
    EXPECT_EQ(copy->m_tabs.at(0).Number, 4);
    EXPECT_EQ(copy->RunTimeValue, 0);
    EXPECT_EQ(copy->m_dots.at(1)->Children().size(), 1u);
}

}

}
