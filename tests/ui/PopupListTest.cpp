/*
 * Opens small probe popups through the UI service and checks the list it keeps: their order, who
 * takes touches, what the back key closes, and how each way of closing reaches the caller that
 * waits for an answer. The probes run a test's own code during setup or fail on request, which
 * brings out the awkward moments. Open sums up the list in one string, and most tests compare
 * that. The last tests cover the spinner, a popup tied to the length of a call.
 */
#include "engine/controls/Button.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/TaskSource.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/SpinnerPopup.h"

#include <fmt/ranges.h>

namespace Corvelle::UI::Testing
{

namespace
{

using testing::ElementsAre;
using testing::IsEmpty;

struct PopupProbeParameter
{
    std::function<void(UIPopup&)> OnSetup;
    // Makes OnHide throw, to show that a popup that fails while closing still leaves the list.
    bool FailsToHide = false;
};

UI_VIEW(DialogProbe, PopupProbeParameter, "DialogProbe");
// The fixed order 999 keeps the banner below ordinary popups, which start at 1000.
UI_VIEW(BannerProbe, PopupProbeParameter, "BannerProbe", 999);
UI_VIEW(WallProbe, DefaultParameter, "WallProbe");
// Has a view but no component registered under its name, so that opening it must fail.
UI_VIEW(ClasslessPopup, DefaultParameter, "ClasslessPopup");

class DialogProbe : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIPopup::OnSetup(parameter);
        if (auto const& action = ParameterAs<PopupProbeParameter>().OnSetup)
            action(*this);
    }

    void OnClose() override { OnClickClose(); }

private:
    void OnHide() override
    {
        if (ParameterAs<PopupProbeParameter>().FailsToHide)
            throw std::runtime_error("stuck");
    }
};

class BannerProbe : public DialogProbe
{
    // The back key passes over the banner and goes to the popup before it.
    bool CanHandleClose() const override { return false; }
};

// Has no close handler at all. Unlike the banner it stops the back key, and nothing behind it
// closes either.
class WallProbe : public UIPopup
{
};

TRELLIS_COMPONENT(DialogProbe);
TRELLIS_COMPONENT(BannerProbe);
TRELLIS_COMPONENT(WallProbe);

class PopupListTest : public UIFixture
{
protected:
    PopupListTest()
    {
        DefineLayout("DialogProbe", R"(<DialogProbe><Node field="m_dim" style="dim"/>
            <Column field="m_dialog" style="dialog"><Button height="120"/></Column></DialogProbe>)");
        DefineLayout("BannerProbe", "<BannerProbe/>");
        DefineLayout("WallProbe", "<WallProbe/>");
    }

    // The orders from the oldest on; one in brackets takes no touches.
    std::string Open() const
    {
        std::vector<std::string> orders;
        for (auto const& popup : m_service->Popups())
        {
            auto const& canvas = popup->CachedCanvas();
            orders.push_back(canvas.ReceivesInput() ? std::to_string(canvas.Order()) : fmt::format("({})", canvas.Order()));
        }
        return fmt::format("{}", fmt::join(orders, " "));
    }
};

TEST_F(PopupListTest, OrdersTouchesAndTheBackKeyFollowTheList)
{
    auto const first = m_service->ShowPopup<DialogProbe>();
    m_service->ShowPopupUI<DialogProbe>();
    m_service->ShowPopupUI<BannerProbe>();
    // The second dialog takes the touches from the first. The banner opened last but blocks
    // neither of them.
    EXPECT_EQ(Open(), "(1000) 1001 999");
    // Skips the banner and closes the dialog at 1001, which gives the touches back to the first
    // one.
    m_service->OnClickBackKey();
    EXPECT_EQ(Open(), "1000 999");

    auto const wall = m_service->ShowPopup<WallProbe>();
    m_service->OnClickBackKey();
    // The wall has swallowed the back key, so all three are still open. It took 1001, which had
    // become free again.
    EXPECT_EQ(Open(), "(1000) (999) 1001");
    m_service->ClosePopup(first);
    // Closing a popup that is already gone must do nothing, and above all must not close another
    // one.
    m_service->ClosePopup(first);
    EXPECT_EQ(Open(), "(999) 1001");
    // Destroying the node without the service has to take the popup off the list as well.
    wall->Node().Destroy();
    EXPECT_EQ(Open(), "999");
}

TEST_F(PopupListTest, EveryEndReachesWhoeverWaits)
{
    auto& ui = *m_service;
    CancellationTokenSource const source;
    auto const end = [&](std::function<void(Ref<UIPopup>)> const& close, PopupProbeParameter parameter = {})
    {
        auto answer = ui.ShowPopup<DialogProbe, int>(std::move(parameter), source.Token());
        // A popup may have closed itself during setup or never have opened, and then there is
        // nothing to pass on.
        close(ui.Popups().empty() ? nullptr : ui.Popups().back());
        EXPECT_EQ(Open(), "");
        return answer;
    };
    EXPECT_EQ(end([&](auto popup) { ui.ClosePopup(popup, 5); }).Take(), 5);
    EXPECT_EQ(end([&](auto) { ui.OnClickBackKey(); }).Status(), TaskStatus::Cancelled);
    EXPECT_EQ(end([&](auto popup) { popup->Node().Destroy(); }).Status(), TaskStatus::Cancelled);
    // The error from OnHide goes to the caller that waits, in place of the answer 5.
    EXPECT_THROW(end([&](auto popup) { ui.ClosePopup(popup, 5); }, {.FailsToHide = true}).Take(), std::runtime_error);
    // The caller waits for an int and gets a double. Both sides see the error, and the popup
    // closes all the same.
    EXPECT_THROW(end([&](auto popup) { EXPECT_THROW(ui.ClosePopup(popup, 0.5), InvalidOperation); }).Take(), InvalidOperation);
    // Closing during setup counts as cancelled, even with an answer of the right type.
    EXPECT_EQ(end([](auto) {}, {.OnSetup = [&](UIPopup& popup) { ui.ClosePopup(&popup, 5); }}).Status(), TaskStatus::Cancelled);
    // From here on the shared source stays cancelled, so this case has to come after those that
    // need a live token. The next one relies on it: with a cancelled token the setup must not even
    // run.
    EXPECT_EQ(end([&](auto) { source.Cancel(); }).Status(), TaskStatus::Cancelled);
    EXPECT_EQ(end([](auto) {}, {.OnSetup = [](UIPopup&) { ADD_FAILURE(); }}).Status(), TaskStatus::Cancelled);
}

TEST_F(PopupListTest, APopupThatClosesItselfWhileOpeningAnotherClosesTheRightOne)
{
    Ref<UIPopup> inner;
    auto const outer = m_service->ShowPopup<DialogProbe>({.OnSetup = [&](UIPopup& popup)
        {
            // The popup closes in the middle of its own setup, and the wall is the last in the
            // list by the time the setup returns. Removing the last entry would then close the
            // wrong one.
            popup.OnClickClose();
            inner = m_service->ShowPopup<WallProbe>();
            // The code of the popup is still running, so its object has to live until the setup is
            // over.
            EXPECT_FALSE(popup.IsDestroyed());
        }});
    EXPECT_FALSE(outer);
    EXPECT_THAT(m_service->Popups(), ElementsAre(inner));
}

TEST_F(PopupListTest, APopupThatCannotOpenIsLoggedAndLeavesTouchesAsTheyWere)
{
    LogCapture const log;
    m_service->ShowPopupUI<DialogProbe>();
    EXPECT_FALSE(m_service->ShowPopup<DialogProbe>({.OnSetup = [](UIPopup&) { throw std::runtime_error("no luck"); }}));
    EXPECT_EQ((m_service->ShowPopup<ClasslessPopup, int>().Status()), TaskStatus::Cancelled);
    // The order has no brackets, so the dialog below still takes touches after both failures.
    EXPECT_EQ(Open(), "1000");
    EXPECT_THAT(log.Lines(), ElementsAre("DialogProbe failed: no luck", "ClasslessPopup is no registered class"));
}

TEST_F(PopupListTest, AClosedDialogFadesOutInPlaceWithNothingLeftThatActs)
{
    auto const popup = m_service->ShowPopup<DialogProbe>();
    auto const button = popup->Node().FindDown<Button>();
    auto const panel = popup->Node().Child("dialog");
    // Lets the opening animation finish, so that the place noted next is the final one.
    StepSeconds(0.3);
    auto const place = panel->WorldRect();

    popup->OnClickClose();
    // The popup and its button are gone at once, while the panel stays behind as a mere picture
    // that fades.
    EXPECT_FALSE(popup || button);
    // A forced layout would move the panel if it had lost the parent or the size that it was
    // placed by.
    panel->LayOutNow();
    EXPECT_EQ(panel->WorldRect(), place);
    StepFrames(2);
    EXPECT_THAT(panel->Opacity(), testing::AllOf(testing::Gt(0), testing::Lt(1)));
    StepSeconds(0.2);
    EXPECT_THAT(m_service->Root().Children(), IsEmpty());
}

TEST_F(PopupListTest, TheSpinnerStaysExactlyAsLongAsItsCall)
{
    using Ending = std::function<void(TaskSource<int>, CancellationTokenSource)>;
    auto const run = [&](Ending const& end)
    {
        TaskSource<int> const reply;
        CancellationTokenSource const source;
        auto task = SpinnerPopup::Run(*m_service, [&](CancellationToken const&) { return reply.Get(); }, source.Token());
        // The back key must not close the spinner, because the call is still running.
        m_service->OnClickBackKey();
        EXPECT_EQ(Open(), "1000");
        end(reply, source);
        EXPECT_EQ(Open(), "");
        return task;
    };
    EXPECT_EQ(run([](auto reply, auto) { reply.TrySetResult(4); }).Take(), 4);
    EXPECT_THROW(run([](auto reply, auto) { reply.TrySetError(std::make_exception_ptr(std::range_error(""))); }).Take(), std::range_error);
    // The cancellation comes first and wins, and the result that follows it is ignored.
    EXPECT_EQ(run([](auto reply, auto source) { source.Cancel(), reply.TrySetResult(4); }).Status(), TaskStatus::Cancelled);

    auto calls = 0;
    // The comma counts the call and then returns a finished task. The total of 1 below shows that
    // a cancelled token keeps the call from being made.
    auto const count = [&](auto&&...) { return ++calls, Task<>::Completed(); };
    EXPECT_EQ(SpinnerPopup::Run(*m_service, count, CancellationToken::Cancelled()).Status(), TaskStatus::Cancelled);
    EXPECT_EQ(SpinnerPopup::Run(*m_service, count).Status(), TaskStatus::Succeeded);
    EXPECT_EQ(calls, 1);
}

TEST_F(PopupListTest, TheWheelTurnsOneStepAFrameAtMost)
{
    auto const& popup = m_service->ShowPopup<SpinnerPopup>({.Type = SpinnerType::IconOnly})->Node();
    EXPECT_FALSE(popup.Child("defaultSpinner")->IsActive());
    auto const& wheel = *popup.Child("iconOnlySpinner/Image");
    // A long frame is not made up for: 0.24 seconds in two frames turn the wheel by one step of 30
    // degrees, and the next step comes with the third frame.
    Frame::Step(0.2f);
    Frame::Step(0.04f);
    EXPECT_EQ(wheel.Rotation(), -30);
    Frame::Step(0.02f);
    EXPECT_EQ(wheel.Rotation(), -60);
}

}

}
