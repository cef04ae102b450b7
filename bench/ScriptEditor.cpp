/*
 * Measures the frames of the script editor while a user types, scrolls, drags a row, opens the
 * screen or lets it save. A session launches the app in a temporary folder, rewrites one sample
 * episode to the wanted length and keeps the parameter that the screen opens with. Except where
 * opening is itself measured, a benchmark opens the screen, lets the meter warm up so that those
 * frames stay out of the result, and then hands the session an act to repeat.
 */
#include "bench/FrameMeter.h"
#include "bench/RunUntilScene.h"
#include "bench/ThreadTime.h"
#include "engine/base/Shutdown.h"
#include "engine/controls/InputField.h"
#include "engine/input/Input.h"
#include "engine/storage/TemporaryFolder.h"
#include "tools/programs/editor/SampleScripts.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "workshop/editor/list/EpisodeScriptEditorScrollAdapter.h"
#include "workshop/editor/list/EpisodeScriptEditorView.h"
#include "workshop/editor/script/ScriptStore.h"
#include "workshop/editor/script/WorkShopEpisodeScriptPresenter.h"

#include <benchmark/benchmark.h>

namespace Plumvine::Workshop
{

namespace
{

constexpr int64_t episodeId = 101;

// The app with an episode of as many rows as the benchmark's argument says, the cursor in their middle.
class EditorSession
{
public:
    explicit EditorSession(benchmark::State& state)
        : m_state(state)
    {
        Paths::SetUserFolder(m_folder / "user");
        m_app.emplace(m_folder / "app");
        // Has to come before the launch: the wait below is for the home screen, and nothing here
        // fills in a sign-in form.
        m_app->RememberSignIn("yunseul@example.com");
        m_app->Launch();
        if (!RunUntilScene("MainScreen"))
            throw std::runtime_error("the home screen does not open");
        // An argument of 999 gives 998 lines and puts the cursor on index 499; 20 gives 19 and
        // index 9. The argument must not be 0, which would wrap around to a huge count.
        auto const lineCount = static_cast<size_t>(state.range(0) - 1);
        Await(SampleScripts::Rewrite(episodeId, [=](auto& lines) { SampleScripts::Resize(lines, lineCount); }));
        // Loaded after the rewrite is done, so that the parameter holds the resized script.
        m_parameter = Await(SampleScripts::LoadParameter(episodeId));
        m_parameter.CursorPosition = m_parameter.Scripts[lineCount / 2].Script->OrderId();
    }

    // The destructor shuts down what the whole process shares, so a session must not exist twice.
    EditorSession(EditorSession const&) = delete;
    EditorSession& operator=(EditorSession const&) = delete;

    ~EditorSession()
    {
        // The app and its folder are members and still exist here. The user folder is reset
        // because it lies in m_folder, which goes next.
        Shutdown();
        Paths::SetUserFolder({});
    }

    void Open() const { UIService::Instance()->ShowSceneUI<WorkShopEpisodeScriptEditorScreen>(m_parameter); }

    // Looked up anew at each call, so the editor must be the current scene.
    static EpisodeScriptEditorView& View() { return *UIService::Instance()->CurrentScene()->Node().FindDown<EpisodeScriptEditorView>(); }

    // Each iteration is one frame after the act. The longest counts this thread's processor time, which a busy machine leaves alone.
    void Measure(std::function<void()> const& act)
    {
        double longest = 0;
        Meter.Measure(m_state,
            [&]
            {
                auto const start = Bench::MillisecondsOfThisThread();
                act();
                Meter.Step();
                // The time covers the act and the frame that it causes. Milliseconds become
                // microseconds: 2.5 counts as 2500.
                longest = std::max(longest, 1000 * (Bench::MillisecondsOfThisThread() - start));
            });
        m_state.counters["longest us"] = longest;
    }

    Bench::FrameMeter Meter;

private:
    // Runs frames until the task is done, then hands out its result. A finished task costs no
    // frame; one that never ends would block here for ever.
    template<class T>
    T Await(Task<T> task)
    {
        while (!task.IsDone())
            Meter.Step();
        return task.Take();
    }

    benchmark::State& m_state;
    TemporaryFolder m_folder;
    // Optional because it is made in the constructor's body, after the user folder is set.
    // Declared after m_folder, so that it is destroyed before it.
    std::optional<LocalApp> m_app;
    WorkShopEpisodeScriptEditorViewParameter m_parameter;
};

// Passes over the first two visible rows, so the list must show at least that many, and counts on
// an input field in each row that it examines.
Ref<InputField> FieldOfARow(RecyclingList const& list)
{
    for (auto const& row : list.VisibleRows().subspan(2))
    {
        if (auto field = row->Root().FindDown<InputField>(); field->AcceptsInput())
            return field;
    }
    throw std::runtime_error("no row has a text");
}

// A syllable is composed, finished and erased again.
void EditorKeystroke(benchmark::State& state)
{
    EditorSession session(state);
    session.Open();
    session.Meter.WarmUp();
    // The strokes below name no field: the focus decides where they go.
    FieldOfARow(session.View().ScrollAdapter())->Focus();
    int stroke = 0;
    session.Measure(
        [&]
        {
            switch (stroke++ % 3)
            {
            case 0: return Input::Compose("하");
            case 1: return Input::TypeText("한");
            default: return Input::PressKey({.Code = Key::Backspace});
            }
        });
}

// Down and up at the speed of a fling.
void EditorScroll(benchmark::State& state)
{
    constexpr double distancePerFrame = 60;
    EditorSession session(state);
    session.Open();
    session.Meter.WarmUp();
    auto& list = session.View().ScrollAdapter();
    auto step = distancePerFrame;
    session.Measure(
        [&]
        {
            // The direction turns at the ends and is kept in between. It is chosen before the
            // move, so a step that reaches an end is answered in the next iteration.
            step = list.Position() <= 0 ? distancePerFrame : list.DistanceToEnd() <= 0 ? -distancePerFrame : step;
            list.ScrollBy(step);
        });
}

// A row is held at the lower edge and then at the upper one, where the list scrolls at its fastest.
void EditorScrollWhileDragging(benchmark::State& state)
{
    EditorSession session(state);
    session.Open();
    session.Meter.WarmUp();
    auto& list = session.View().ScrollAdapter();
    auto const viewport = list.Node().WorldRect();
    auto const count = list.ItemCount();
    Input::PointerDown(FieldOfARow(list)->Node().WorldRect().Center());
    session.Meter.WarmUp();
    // Lifting a row changes the number of items, which shows that the press has become a drag
    // during the second warm-up.
    if (list.ItemCount() == count)
        throw std::runtime_error("the row was not lifted");
    auto edge = viewport.Y;
    session.Measure(
        [&]
        {
            // The pointer stays at the lower edge until the list has reached its end, then at the
            // upper one until it is back at the start.
            edge = list.Position() <= 0 ? viewport.Y : list.DistanceToEnd() <= 0 ? viewport.Top() : edge;
            Input::PointerMove({viewport.Center().X, edge});
        });
}

// From the request for the scene to its first frame, for the first time in a run of the app.
void OpenEditor(benchmark::State& state)
{
    EditorSession session(state);
    session.Meter.WarmUp();
    session.Measure([&] { session.Open(); });
}

// The frames of an autosave after every line has been changed.
void EditorDraft(benchmark::State& state)
{
    EditorSession session(state);
    session.Open();
    auto const editor = session.View().ParameterAs<EpisodeScriptEditorViewParameter>().Presenter;
    // Done before the warm-up, so that the cost of changing the texts is not measured.
    for (auto const& line : editor->Document().Lines())
        editor->Document().SetText(line.OrderId(), line.AsDialogue().value_or(IDialogueScriptModel()).Text + "!");
    session.Meter.WarmUp();
    std::optional<Task<bool>> writing;
    session.Measure(
        [&]
        {
            // The next save starts once the last is done, so two never overlap.
            if (!writing || writing->IsDone())
                writing.emplace(editor->Store().SaveLocalData());
        });
}

BENCHMARK(EditorKeystroke)->Arg(20)->Arg(999)->Unit(benchmark::kMicrosecond)->Iterations(900);
// 3600 frames of 60 units make a way of 216 000.
BENCHMARK(EditorScroll)->Arg(999)->Unit(benchmark::kMicrosecond)->Iterations(3600);
BENCHMARK(EditorScrollWhileDragging)->Arg(999)->Unit(benchmark::kMicrosecond)->Iterations(3600);
BENCHMARK(OpenEditor)->Arg(999)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(EditorDraft)->Arg(999)->Unit(benchmark::kMicrosecond)->Iterations(6000);

}

}
