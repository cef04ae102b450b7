/*
 * Drives a UIService through opening, answering, going back and failing, and checks the order of
 * what its scenes go through. Probe scenes and a watcher report each step to Note, which records
 * it and may run an action planted under that event's name, so a test can act in the middle of a
 * transition. TakeEvents hands over the record as one string, while Unwind presses the back key to
 * read the stack from the top down. The record and the actions are globals shared by the tests,
 * and the fixture clears both before a test body runs.
 */
#include "engine/host/Application.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Pixels.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/UIScene.h"

#include <fmt/ranges.h>

namespace Corvelle::UI::Testing
{

namespace
{

using testing::ElementsAre;
using testing::HasSubstr;

struct ProbeParameter
{
    std::string Name;
};

UI_VIEW(HomeProbe, ProbeParameter, "HomeProbe");
UI_VIEW(NovelProbe, ProbeParameter, "NovelProbe");
UI_VIEW(ViewerProbe, ProbeParameter, "ViewerProbe");
UI_VIEW(SplashProbe, ProbeParameter, "SplashProbe");
// This probe has a component class below, but the fixture defines no layout for it. ClasslessProbe
// has neither a class nor a registration. They make an opening fail in two different ways.
UI_VIEW(LayoutlessProbe, ProbeParameter, "LayoutlessProbe");
UI_VIEW(ClasslessProbe, ProbeParameter, "ClasslessProbe");

std::vector<std::string> events;
std::map<std::string, std::function<void()>> actions;

// Runs the action planted under exactly this event string, at most once. The entry leaves the map
// before it is called, so an action may cause the same event again without recursing, and one that
// throws is not left behind. The extracted node keeps the function alive while it runs.
void Note(std::string const& event)
{
    events.push_back(event);
    if (auto const action = actions.extract(event))
        action.mapped()();
}

// Empties the record as it reads it, so a second call returns only what happened since the first.
std::string TakeEvents()
{
    return fmt::format("{}", fmt::join(std::exchange(events, {}), " "));
}

class SceneProbe : public UIScene, public ISceneTransitionCallback, public IUIControlHandler
{
public:
    std::string Name = "?";

    void OnSetup(UIParameter const& parameter) override
    {
        // The base goes first because Name is read back through ParameterAs, not from the
        // argument. Until then the probe is called "?".
        UIScene::OnSetup(parameter);
        Name = ParameterAs<ProbeParameter>().Name;
        Note(Name + ":setup");
    }

    void OnTransitionEnd() override { Note(Name + ":end"); }
    void OnClose() override { Leave(); }

private:
    void OnShow() override { Note(Name + ":show"); }
    void OnHide() override { Note(Name + ":hide"); }
    void OnDestroyed() override { Note(Name + ":gone"); }
};

class HomeProbe : public SceneProbe
{
};
class NovelProbe : public SceneProbe
{
};
class ViewerProbe : public SceneProbe
{
};
class SplashProbe : public SceneProbe
{
};
class LayoutlessProbe : public SceneProbe
{
};

TRELLIS_COMPONENT(HomeProbe);
TRELLIS_COMPONENT(NovelProbe);
TRELLIS_COMPONENT(ViewerProbe);
TRELLIS_COMPONENT(SplashProbe);
TRELLIS_COMPONENT(LayoutlessProbe);

// Puts the service's own push and pop into the same record as the scene events, which fixes their
// order relative to each other. The maintenance flag starts false and is raised only by
// UpdateMainteranceStatus; nothing here lowers it again.
struct Watcher : Object, ISceneTransitionObserver, IMainternanceObserver
{
    bool IsInMaintenance = false;

    void OnPush(UIService&, UIScene*, UIScene&) override { Note("push"); }
    void OnPop(UIService&, UIScene*, UIScene&) override { Note("pop"); }
    void UpdateMainteranceStatus() override { IsInMaintenance = true; }
    bool CheckMainternanceStatus() override { return IsInMaintenance; }
};

class SceneStackTest : public testing::Test
{
protected:
    SceneStackTest()
    {
        // Actions left by an earlier test may hold references to its dead locals, so they must go
        // before the first scene opens and starts reporting.
        actions.clear();
        for (auto const* const name : {"HomeProbe", "NovelProbe", "ViewerProbe"})
            DefineLayout(name, fmt::format("<{}/>", name));
        // Unlike the other probes, a splash is destroyed when it is hidden, so it should not be
        // found on the way back.
        DefineLayout("SplashProbe", R"(<SplashProbe HideOption="Destroy"/>)");
        m_service->SetMainternanceObserver(m_watcher);
        m_service->ShowSceneUI<HomeProbe>({"home"});
        // Drops the events of opening home, so that a test's record starts with its own first
        // step.
        events.clear();
    }

    Ref<SceneProbe> Current() const { return m_service->CurrentScene().As<SceneProbe>(); }

    // Goes back as far as it can: "viewer novel home".
    std::string Unwind() const
    {
        // The loop ends when a back key press leaves the same scene on view. With novel over home
        // it notes novel, goes back, notes home, presses once more, still finds home and returns
        // "novel home". This uses up the stack, so anything else about it must be checked
        // beforehand.
        std::vector<std::string> names;
        for (Ref<SceneProbe> last; last != Current(); m_service->OnClickBackKey())
            names.push_back((last = Current())->Name);
        return fmt::format("{}", fmt::join(names, " "));
    }

    // Must be declared before m_service, whose initializer already passes it on.
    Owned<Watcher> m_watcher = Make<Watcher>();
    Owned<UIService> m_service = Make<UIService>(std::vector<Ref<ISceneTransitionObserver>>{m_watcher});
};

// Turns the answer into an event, so its place among the scene events can be checked. It
// dereferences the result and so suits only calls that do get a value.
Task<> NoteAnswerAsync(Task<SceneResult<int>> answer)
{
    Note(fmt::format("answer={}", *co_await answer));
}

TEST_F(SceneStackTest, OpensAndAnswersInOrderWithTouchesBlockedMeanwhile)
{
    auto const home = Current();
    // Checks made inside the transition: while novel is being shown the canvas must refuse input,
    // and home must already count as the previous scene.
    actions["novel:show"] = [&]
    {
        EXPECT_FALSE(m_service->SceneCanvas().ReceivesInput());
        EXPECT_EQ(m_service->PrevScene().Get(), home.Get());
    };
    Trellis::Run(NoteAnswerAsync(m_service->ShowSceneUI<NovelProbe, int>({"novel"})));
    EXPECT_EQ(TakeEvents(), "push novel:setup novel:show home:hide novel:end");
    EXPECT_FALSE(home->Node().IsActive());
    EXPECT_TRUE(m_service->SceneCanvas().ReceivesInput());

    m_service->BackSceneUI(7);
    // The answer comes before the pop: whoever waited for it runs while novel has not yet been
    // hidden or destroyed.
    EXPECT_EQ(TakeEvents(), "answer=7 pop home:show novel:hide novel:gone home:end");
    EXPECT_FALSE(m_service->PrevScene());
    // Lets the transition run out before checking that home fills the whole canvas at full
    // opacity.
    StepSeconds(0.3);
    EXPECT_EQ(home->Node().WorldRect(), (Rect{0, 0, 1080, 1920}));
    EXPECT_EQ(home->Node().Opacity(), 1);
}

TEST_F(SceneStackTest, WhatASceneBeginsWhileItOpensItDoesForItself)
{
    // Home is the one on whose behalf the test opens novel. Each action then compares the current
    // Whom with the scene on view, so "own" shows both that the context has changed hands and that
    // Current already returns novel during its setup.
    OnBehalfOf const scope(Current());
    for (auto const* const moment : {"novel:setup", "novel:show", "novel:end"})
        actions[moment] = [&] { Note(TaskContext::Current().Whom == Ref<Object>(Current()) ? "own" : "other's"); };
    m_service->ShowSceneUI<NovelProbe>({"novel"});
    EXPECT_EQ(TakeEvents(), "push novel:setup own novel:show own home:hide novel:end own");
}

TEST_F(SceneStackTest, ASceneThatIsGoneFadesAwayOverTheNextOne)
{
    // Replaces the fixture's plain layouts with full-size colours, so one pixel in the middle of
    // the 1080 by 1920 canvas tells how much of each scene is seen.
    DefineLayout("SplashProbe", R"(<SplashProbe HideOption="Destroy" with="Image" colour="#FF0000" fill=""/>)");
    DefineLayout("NovelProbe", R"(<NovelProbe with="Image" colour="#00FF00" fill=""/>)");
    auto const shown = [] { return Application::Capture().Pixel(540, 960); };
    m_service->ShowSceneUI<SplashProbe>({"splash"});
    StepSeconds(0.3);

    m_service->ShowSceneUI<NovelProbe>({"novel"});
    EXPECT_THAT(shown(), LooksLike(red));
    StepSeconds(0.05);
    auto const halfway = shown();
    EXPECT_THAT(halfway.R, testing::AllOf(testing::Gt(0.1f), testing::Lt(0.9f)));
    // Red at opacity a over solid green gives a + (1 - a) = 1. If green were fading in as well,
    // the sum would fall below 1 on the way.
    EXPECT_NEAR(halfway.R + halfway.G, 1, 0.02f);
    StepSeconds(0.3);
    EXPECT_THAT(shown(), LooksLike(green));
}

TEST_F(SceneStackTest, KeepsAndDestroysAsOptionsAndStackDecide)
{
    auto& ui = *m_service;
    struct Case
    {
        std::function<void()> Open;
        char const* Stack;
    };
    // Each case starts from viewer over novel over home, and Stack names the result from the top
    // down. Scenes opened by a case carry other names, so "viewer" in a result means the old scene
    // was kept and "new" that another one was made. The first case keeps the viewer on view; the
    // third goes back to the old novel and drops the viewer above it.
    Case const cases[] = {
        {[&] { ui.ShowSceneUI<ViewerProbe>({"new"}); }, "viewer novel home"},
        {[&] { ui.ShowSceneUI<ViewerProbe>({"new"}, {.AllowSameScene = true}); }, "new viewer novel home"},
        {[&] { ui.ShowSceneUI<NovelProbe>({"new"}); }, "novel home"},
        {[&]
            {
                ui.ShowSceneUI<ViewerProbe>({"second"}, {.AllowSameScene = true});
                // Novel is not on top here, so even with AllowSameScene its older copy is taken
                // out from the middle. The second viewer, opened straight over the first, leaves
                // both in place.
                ui.ShowSceneUI<NovelProbe>({"new"}, {.AllowSameScene = true});
            },
            "new second viewer home"},
        {[&] { ui.ShowSceneUI<HomeProbe>({"new"}); }, "home"},
        {[&] { Trellis::Run(ui.ShowSceneUI<NovelProbe, int>({"new"})); }, "new viewer novel home"},
        {[&] { ui.ShowSceneUI<SplashProbe>({"new"}, {.Replace = true}); }, "new novel home"},
        {[&] { ui.ShowSceneUI<HomeProbe>({"new"}, {.ClearStack = true}); }, "new"},
        {[&]
            {
                ui.ShowSceneUI<ViewerProbe>({"second"}, {.AllowSameScene = true});
                // The splash vanishes once it is covered. Of the two viewers below, the nearer,
                // "second", gives way to the new one and "viewer" stays.
                ui.ShowSceneUI<SplashProbe>({"splash"});
                ui.ShowSceneUI<ViewerProbe>({"new"}, {.AllowSameScene = true});
            },
            "new viewer novel home"},
        {[&]
            {
                ui.ShowSceneUI<SplashProbe>({"splash"});
                // Asking for an answer makes a new scene even though a home lies at the bottom.
                // Without the int, the same request would go back to that home, as an earlier case
                // shows.
                Trellis::Run(ui.ShowSceneUI<HomeProbe, int>({"new"}));
            },
            "new viewer novel home"},
        {[&]
            {
                // Returning true for viewer followed by splash takes the viewer off the stack. The
                // function stays installed on the service, so a case added after this one would
                // run with it too.
                ui.SetCheckSceneDepthFunc([](auto left, auto next) { return left == "ViewerProbe" && next == "SplashProbe"; });
                ui.ShowSceneUI<SplashProbe>({"new"});
            },
            "new novel home"},
    };
    for (auto const& [open, stack] : cases)
    {
        // The case before ended with a HomeProbe on view, perhaps one named "new". AllowSameScene
        // asks for a fresh one instead of keeping it.
        ui.ShowSceneUI<HomeProbe>({"home"}, {.AllowSameScene = true, .ClearStack = true});
        ui.ShowSceneUI<NovelProbe>({"novel"});
        ui.ShowSceneUI<ViewerProbe>({"viewer"});
        open();
        // One node per name: "viewer novel home" has two spaces and so needs three children.
        // Scenes dropped from the stack must therefore be gone from the root, not merely hidden.
        // Unwind changes the count, so this comes first.
        EXPECT_EQ(ui.SceneRoot().Children().size(), std::ranges::count(std::string_view(stack), ' ') + 1u) << stack;
        EXPECT_EQ(Unwind(), stack);
    }
}

TEST_F(SceneStackTest, TellsWhyNoValueCame)
{
    auto& ui = *m_service;
    LogCapture const log;
    // Opens novel for an int, lets then act on it and takes the answer at once, so then must
    // settle the answer before it returns.
    auto const outcome = [&](std::function<void()> const& then)
    {
        auto answer = ui.ShowSceneUI<NovelProbe, int>({"novel"});
        then();
        return answer.Take().Outcome();
    };
    EXPECT_EQ(outcome([&] { ui.OnClickBackKey(); }), SceneOutcome::LeftWithoutValue);
    // A double does not answer a request for an int. The scene still closes, and the log says why
    // no value came.
    EXPECT_EQ(outcome([&] { ui.BackSceneUI(1.5); }), SceneOutcome::LeftWithoutValue);
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("another type")));
    EXPECT_EQ(outcome([&] { ui.ShowSceneUI<HomeProbe>(); }), SceneOutcome::Cancelled);
    EXPECT_EQ(outcome([&] { ui.ShowSceneUI<HomeProbe>({"home"}, {.ClearStack = true}); }), SceneOutcome::Cancelled);
    // Home is already on view here, so asking it for an answer opens nothing.
    EXPECT_EQ((ui.ShowSceneUI<HomeProbe, int>().Take().Outcome()), SceneOutcome::NotOpened);

    // Runs while novel is being opened, when other requests are turned down. The viewer and the
    // way back each leave a log line, the second novel leaves none, and the final Unwind finds a
    // single scene named "novel", not "twice".
    actions["push"] = [&]
    {
        EXPECT_EQ((ui.ShowSceneUI<ViewerProbe, int>().Take().Outcome()), SceneOutcome::Cancelled);
        ui.ShowSceneUI<NovelProbe>({"twice"});
        ui.BackSceneUI();
    };
    ui.ShowSceneUI<NovelProbe>({"novel"});
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("another type"), HasSubstr("ViewerProbe was asked for"), HasSubstr("way back")));

    // Once maintenance is on no new scene opens, but the back key still works, as Unwind shows.
    EXPECT_TRUE(ui.CheckMainternanceStatus(true));
    EXPECT_EQ((ui.ShowSceneUI<ViewerProbe, int>().Take().Outcome()), SceneOutcome::NotOpened);
    EXPECT_EQ(Unwind(), "novel home");
}

TEST_F(SceneStackTest, ASceneThatCannotOpenLeavesTheOneOnViewInCharge)
{
    auto& ui = *m_service;
    ui.ShowSceneUI<NovelProbe>({"novel"});
    LogCapture const log;
    actions["viewer:setup"] = [] { throw std::runtime_error("no luck"); };

    // ClearStack must not take effect before the new scene is known to open, or this failure would
    // leave nothing on view.
    EXPECT_EQ((ui.ShowSceneUI<ClasslessProbe, int>({}, {.ClearStack = true}).Take().Outcome()), SceneOutcome::NotOpened);
    EXPECT_EQ((ui.ShowSceneUI<LayoutlessProbe, int>().Take().Outcome()), SceneOutcome::NotOpened);
    EXPECT_EQ((ui.ShowSceneUI<ViewerProbe, int>({"viewer"}).Take().Outcome()), SceneOutcome::NotOpened);
    EXPECT_THAT(log.Lines(),
        ElementsAre(
            "ClasslessProbe is no registered class", "LayoutlessProbe 불러오기 실패", "씬 생성 실패", "ViewerProbe failed: no luck"));
    EXPECT_TRUE(ui.SceneCanvas().ReceivesInput());
    // Home and novel only: the viewer whose setup threw must leave no node behind.
    EXPECT_EQ(ui.SceneRoot().Children().size(), 2u);

    // Exceptions from a scene or an observer on the way back must not stop it halfway.
    actions["novel:hide"] = actions["pop"] = actions["home:show"] = [] { throw std::runtime_error("no luck"); };
    EXPECT_EQ(Unwind(), "novel home");
}

TEST_F(SceneStackTest, LeaveNeverClosesAnotherScene)
{
    // Leaves with an answer while its own opening is still under way. The caller must get the 3
    // all the same.
    actions["novel:show"] = [&] { Current()->Leave(3); };
    EXPECT_EQ((m_service->ShowSceneUI<NovelProbe, int>({"novel"}).Take().Value()), 3);

    m_service->ShowSceneUI<NovelProbe>({"novel"});
    auto const novel = Current();
    m_service->ShowSceneUI<ViewerProbe>({"viewer"});
    // Novel lies under viewer here. Leaving takes novel out of the stack and does not close the
    // scene on view, and a repeated call changes nothing more.
    novel->Leave();
    novel->Leave();
    EXPECT_EQ(Unwind(), "viewer home");
}

}

}
