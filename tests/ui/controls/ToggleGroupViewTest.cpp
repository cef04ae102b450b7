/*
 * Checks a toggle group at three levels: the controller that holds the selected key, the view that
 * passes changes on to its items, and the sorting buttons built upon such a view. The items write
 * what they are told into a shared string. The group under test is the one inside the sorting
 * buttons' layout, so both kinds of test start from the same fixture.
 */
#include "ui/controls/ToggleGroupView.h"

#include "engine/text/Text.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Touch.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/controls/SortingButtonGroupView.h"

namespace Corvelle::UI
{

using namespace Testing;

namespace
{

// Notes "+2~ " for an animated selection of the item named 2, and the same without "~" for one
// that is not animated.
struct NotingChoice : UIBase, IToggleGroupItemContent
{
    explicit NotingChoice(std::string& notes)
        : Notes(notes)
    {
    }

    void OnSelect(bool animate) override { Notes += fmt::format("+{}{} ", Node().Name(), animate ? "~" : ""); }
    void OnDeselect(bool animate) override { Notes += fmt::format("-{}{} ", Node().Name(), animate ? "~" : ""); }

    std::string& Notes;
};

class ToggleGroupViewTest : public UIFixture
{
protected:
    // Each content is named after its key, so the notes show which item was told. The contents
    // exist before OnSetup; the builder hands out the finished list.
    void SetUpGroup(std::vector<int> const& keys)
    {
        DefaultToggleGroupViewParameter::Contents contents;
        for (auto const key : keys)
            contents.emplace_back(key, SceneObject::Create(std::to_string(key))->Add<NotingChoice>(notes));
        sortButtons->Node().FindDown<DefaultToggleGroupView>()->OnSetup(
            DefaultToggleGroupViewParameter{controller, [=](UIService&) { return contents; }});
    }

    std::string notes;
    std::shared_ptr<DefaultToggleGroupController> controller = std::make_shared<DefaultToggleGroupController>(9);
    Ref<SortingButtonGroupView> sortButtons
        = ShowOnCanvas(R"(<Include layout="Controls/SortingButtonGroup"/>)")->Find<SortingButtonGroupView>();
};

}

TEST_F(ToggleGroupViewTest, MirrorsItsControllerAndAnimatesOnlyChanges)
{
    SetUpGroup({1, 2});
    controller->SetSelected(2, true);
    controller->SetSelected(2, false);
    controller->SetSelected(2, true);
    controller->SetSelected(1, true);
    // Setup tells both items their state without animation, "-1 -2 ". Afterwards each change is
    // animated, and in the move from 2 to 1 the old item is deselected before the new one is
    // selected.
    EXPECT_EQ(notes, "-1 -2 +2~ -2~ +2~ -2~ +1~ ");
}

TEST_F(ToggleGroupViewTest, RefusesTwoItemsWithOneKey)
{
    EXPECT_THROW(SetUpGroup({1, 1}), InvalidOperation);
}

TEST_F(ToggleGroupViewTest, TheControllerRefusesItsOwnListenersAndOutlivesTheirFailures)
{
    LogCapture const log;
    controller->OnValueChanged.Connect(m_service.Get(),
        [this](int key, bool isOn)
        {
            if (isOn && key == 1)
                throw std::runtime_error("broken");
            if (isOn)
                controller->SetSelected(5, true);
        });
    // The listener's exception reaches the caller. The controller must leave its state of "calling
    // listeners" even then, or the next SetSelected would be refused too.
    EXPECT_THROW(controller->SetSelected(1, true), std::runtime_error);
    // This time the listener tries to select 5 from inside the event. That call is refused with
    // the one logged line, and 2 stays selected.
    controller->SetSelected(2, true);
    EXPECT_EQ(controller->SelectedValue(), 2);
    EXPECT_THAT(log.Lines(), testing::ElementsAre("이벤트 실행 중에 호출할 수 없습니다."));
}

TEST_F(ToggleGroupViewTest, SortButtonsReportOtherOptionsAndWaitForTheirOwner)
{
    std::vector<int> clicks;
    sortButtons->OnSetup(SortingButtonGroupViewParameter{
        .OptionsBuilder = SortingButtonGroupViewParameter::CreateOptionsBuilder({"NEWEST", "OLDEST"}),
        .InitialValue = 1,
        .OnClick = {m_service.Get(), [&](int value) { clicks.push_back(value); }},
    });
    auto const labels = sortButtons->Node().FindAllDown<Text>();
    // The tap on option 1 is not reported because it is selected already. Both taps on 0 are,
    // since a tap does not move the selection: that waits for SetSelectedValue.
    for (auto const index : {1, 0, 0})
        Tap(labels[index]->Node());
    EXPECT_THAT(clicks, testing::ElementsAre(0, 0));
    EXPECT_NE(labels[0]->Colour(), labels[1]->Colour());

    // No option has the value -1, so neither label is drawn as selected.
    sortButtons->SetSelectedValue(-1);
    EXPECT_EQ(labels[0]->Colour(), labels[1]->Colour());
}

}
