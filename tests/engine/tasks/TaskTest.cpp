/*
 * Pins down how coroutine tasks behave: when they start and resume, which context they carry, how
 * errors and cancellation travel, and what becomes of them when their object retires or the engine
 * shuts down. Small coroutines write into a trace or a counter, and the tests settle sources or
 * step frames by hand and compare. Nothing tied to a frame moves unless a test steps one, so the
 * order of steps and checks is itself part of what is tested.
 */
#include "engine/base/Guards.h"
#include "engine/base/Shutdown.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Worker.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

#include <thread>

namespace Trellis::Testing
{

namespace
{

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Trace = std::vector<std::string>;

Task<int> Double(Task<int> task, Trace* trace)
{
    trace->emplace_back("started");
    auto const value = co_await task;
    trace->emplace_back("resumed");
    co_return 2 * value;
}

// Notes the context's object twice, after a wait that a source ends and after one that a frame
// ends, because the two resume from different places.
Task<> NoteForWhom(TaskSource<> source, std::vector<Ref<Object>>* seen)
{
    co_await WhenAll(source.Get(), source.Get());
    seen->push_back(TaskContext::Current().Whom.value_or(nullptr));
    co_await Delay(0.1);
    seen->push_back(TaskContext::Current().Whom.value_or(nullptr));
}

void NoteQuietness(Trace& trace)
{
    trace.emplace_back(TaskContext::Current().IsQuiet ? "quiet" : "told");
}

// Like a question: the answer comes through a task of its own.
Task<> Ask(TaskSource<> answer)
{
    co_await answer.Get();
}

Task<> WorkOn(TaskSource<> answer, Trace* trace)
{
    // The quietness is noted after a nested task, and again after a wait that involves both the
    // frame clock and a worker thread.
    co_await Ask(answer);
    NoteQuietness(*trace);
    co_await WhenAll(Delay(0.1), RunOnWorker([] {}));
    NoteQuietness(*trace);
}

Task<> AwaitQuietly(TaskSource<> answer, Trace* trace)
{
    auto const work = [&]
    {
        // The scope ends when the lambda returns, at the first suspension of WorkOn. The work has
        // then begun quietly, while the caller that awaits it has not become quiet itself.
        TaskContextScope const scope({.IsQuiet = true});
        return WorkOn(answer, trace);
    };
    co_await work();
    NoteQuietness(*trace);
}

Task<int> FailAfter(double seconds, std::string message)
{
    co_await Delay(seconds);
    throw std::runtime_error(message);
}

TEST(Task, StartsAtOnceAndResumesInsideTheFirstSettlement)
{
    Trace trace;
    TaskSource<int> const source;
    auto first = Double(source.Get(), &trace);
    auto second = source.Get();
    EXPECT_THAT(trace, ElementsAre("started"));

    // The waiting coroutine runs inside this call, before it returns, so the trace has grown
    // without a frame.
    EXPECT_TRUE(source.TrySetResult(4));
    EXPECT_THAT(trace, ElementsAre("started", "resumed"));
    EXPECT_FALSE(source.TrySetResult(5));
    EXPECT_FALSE(source.TrySetCanceled());
    EXPECT_EQ(first.Take(), 8);
    // The first result stands for both waiters; the refused 5 has left no mark.
    EXPECT_EQ(second.Take(), 4);
}

TEST(Task, GoesOnForTheObjectThatItWasStartedFor)
{
    auto const one = Make<Object>();
    auto const other = Make<Object>();
    std::vector<Ref<Object>> seen;
    TaskSource<> const source;
    {
        OnBehalfOf const scope(one);
        // Suspends inside the scope, so the object has to be remembered by the coroutine and not
        // by the scope.
        Trellis::Run(NoteForWhom(source, &seen));
    }
    EXPECT_FALSE(TaskContext::Current().Whom);
    {
        OnBehalfOf const scope(other);
        // Resumes the coroutine under the scope of the other object. It must see its own, and the
        // settling code must find its context unchanged afterwards.
        source.TrySetResult();
        EXPECT_EQ(TaskContext::Current().Whom, Ref<Object>(other));
    }
    StepSeconds(0.2);
    EXPECT_THAT(seen, ElementsAre(Ref<Object>(one), Ref<Object>(one)));
    EXPECT_FALSE(TaskContext::Current().Whom);
}

TEST(Task, QuietWorkStaysQuietUntilItEndsOrAPressGoesOnWithIt)
{
    struct Case
    {
        char const* Name;
        TaskContext Waking;
        std::vector<std::string> Expected;
    };
    // Waking is the context in which the answer arrives. The last note is made outside the quiet
    // work and is therefore "told" each time; only a press turns the first two as well.
    Case const cases[] = {
        {"an answer of the server", {}, {"quiet", "quiet", "told"}},
        {"a press", {.IsPress = true}, {"told", "told", "told"}},
        {"a refresh that a press has begun", {.IsQuiet = true}, {"quiet", "quiet", "told"}},
    };
    for (auto const& [name, waking, expected] : cases)
    {
        SCOPED_TRACE(name);
        Trace trace;
        TaskSource<> const answer;
        Trellis::Run(AwaitQuietly(answer, &trace));
        {
            TaskContextScope const scope(waking);
            answer.TrySetResult();
            EXPECT_EQ(TaskContext::Current().IsPress, waking.IsPress);
        }
        // Covers the delay of 0.1 seconds; Settle then waits for the worker.
        StepSeconds(0.2);
        Settle();
        EXPECT_EQ(trace, expected);
        EXPECT_FALSE(TaskContext::Current().IsQuiet);
    }
}

TEST(Task, OnlyErrorsThatNobodySawAreLogged)
{
    LogCapture const log;
    Trellis::Run(FailAfter(0.1, "dropped while running"));
    // A cancelled task is dropped here too, but cancellation is no error and must leave no line.
    Trellis::Run(Delay(1, CancellationToken::Cancelled()));
    {
        // Fails while the next line waits 0.3 seconds, but is logged only when it is destroyed
        // unread at the end of the block. The error that Await throws has been seen and is not
        // logged.
        auto const unread = FailAfter(0.2, "dropped when done");
        EXPECT_THROW(Await(FailAfter(0.3, "seen")), std::runtime_error);
    }
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("dropped while running"), HasSubstr("dropped when done")));
}

TEST(Task, CancellingEndsASourceWaitAtOnceAndAFrameWaitAtItsTurn)
{
    CancellationTokenSource const parent;
    TaskSource<> const source;
    // The second source is a temporary that is gone after this line; the linked token must still
    // follow the parent.
    auto const onSource = source.Get(CancellationToken::Linked(parent.Token(), CancellationTokenSource().Token()));
    auto const other = source.Get();
    auto const onFrame = Delay(10, parent.Token());

    parent.Cancel();
    EXPECT_EQ(onSource.Status(), TaskStatus::Cancelled);
    EXPECT_FALSE(other.IsDone());
    // A delay looks at its token when its turn in the frame comes, so it is still open until the
    // step below.
    EXPECT_FALSE(onFrame.IsDone());
    StepFrames();
    EXPECT_EQ(onFrame.Status(), TaskStatus::Cancelled);
    EXPECT_TRUE(Await(SuppressCancellation(WaitUntil([] { return false; }, parent.Token()))));
}

TEST(Task, RestartCancelsTheFormerRunAndFollowsTheParent)
{
    CancellationTokenSource const parent;
    CancellationTokenSource source;
    auto const first = source.Restart(parent.Token());
    // Restarting cancels the token handed out before, and the new one is linked to the parent
    // again.
    auto const second = source.Restart(parent.Token());
    EXPECT_TRUE(first.IsCancelled());
    EXPECT_FALSE(second.IsCancelled());
    parent.Cancel();
    EXPECT_TRUE(second.IsCancelled());
}

TEST(Task, WhenAllKeepsTheOrderAndFailsWithTheFirstFailure)
{
    LogCapture const log;
    TaskSource<int> const slow;
    // The delay has no value of its own, so its place in the tuple holds a std::monostate.
    auto all = WhenAll(slow.Get(), Delay(0.1), Task<std::string>::Completed("ready"));
    StepSeconds(1);
    EXPECT_FALSE(all.IsDone());
    slow.TrySetResult(7);
    EXPECT_EQ(all.Take(), std::tuple(7, std::monostate(), "ready"));

    std::vector<Task<int>> tasks;
    tasks.push_back(FailAfter(2, "second"));
    // Listed second but fails first, after 1 second, and its error is the one that WhenAll
    // reports.
    tasks.push_back(FailAfter(1, "first"));
    EXPECT_THAT([&] { Await(WhenAll(std::move(tasks))); }, testing::ThrowsMessage<std::runtime_error>("first"));
    EXPECT_THAT(log.Lines(), IsEmpty());
    // The other task fails at 2 seconds, when nobody waits for it any more, so its error goes to
    // the log.
    StepSeconds(2);
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("second")));
}

TEST(Task, SharedWorkStartsOnceAndOutlivesAWaiterThatLeaves)
{
    int starts = 0;
    // Creating the shared task starts nothing; the first Get does.
    SharedTask<int> const shared([&] { return FailAfter(0.1, std::to_string(++starts)); });
    EXPECT_EQ(starts, 0);

    CancellationTokenSource const impatient;
    auto const left = shared.Get(impatient.Token());
    impatient.Cancel();
    EXPECT_EQ(left.Status(), TaskStatus::Cancelled);
    // The work has gone on although its first waiter left. The next line gets the same failure
    // from the finished run, without a second start.
    EXPECT_THROW(Await(shared.Get()), std::runtime_error);
    EXPECT_THROW(shared.Get().Take(), std::runtime_error);
    EXPECT_EQ(starts, 1);
}

TEST(Frame, RunsPointsAndPhasesInOrder)
{
    Trace trace;
    Object owner;
    auto const note = [](FramePoint point, std::string name, Trace* trace) -> Task<>
    {
        co_await Frame::At(point);
        trace->push_back(name);
    };
    // Queued in the reverse of the expected order, so the trace cannot come out right merely by
    // the order of the calls.
    Trellis::Run(note(FramePoint::EndOfFrame, "end", &trace));
    Trellis::Run(note(FramePoint::AfterUpdates, "after", &trace));
    Trellis::Run(note(FramePoint::Update, "update", &trace));
    Trellis::Run(note(FramePoint::FrameStart, "start", &trace));
    Frame::On(FramePhase::Layout).Connect(&owner, [&] { trace.emplace_back("layout"); });
    Frame::On(FramePhase::BackKey).Connect(&owner, [&] { trace.emplace_back("back"); });
    // A wait begun during the input phase must still be served in the same frame, before the back
    // key.
    Frame::On(FramePhase::Input).Connect(&owner, [&] { Trellis::Run(note(FramePoint::Update, "same frame", &trace)); });
    StepFrames();
    EXPECT_THAT(trace, ElementsAre("start", "update", "same frame", "back", "after", "layout", "end"));
}

TEST(Frame, DelaysFollowTheirClock)
{
    // At half speed a scaled second takes 60 frames of 1/30 second, an unscaled one 30. Each is
    // checked one frame early and then on time.
    Time::SetScale(0.5f);
    auto const scaled = Delay(1);
    auto const unscaled = DelayUnscaled(1);
    StepFrames(29);
    EXPECT_FALSE(unscaled.IsDone());
    StepFrames(1);
    EXPECT_TRUE(unscaled.IsDone());
    StepFrames(29);
    EXPECT_FALSE(scaled.IsDone());
    StepFrames(1);
    EXPECT_TRUE(scaled.IsDone());
}

TEST(Worker, BringsResultsAndErrorsBackInALaterFrame)
{
    auto task = RunOnWorker([] { return std::this_thread::get_id(); });
    // Gives the worker time to finish. The task must stay open all the same, since no frame has
    // been stepped to bring the result back.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_FALSE(task.IsDone());
    EXPECT_NE(Await(std::move(task)), std::this_thread::get_id());
    EXPECT_THROW(Await(RunOnWorker([] { throw std::out_of_range("too far"); })), std::out_of_range);

    CancellationTokenSource const source;
    // The lambda owns a unique_ptr and cannot be copied, so the worker has to take it by moving.
    auto const abandoned = RunOnWorker([data = std::make_unique<int>(1)] { return *data; }, source.Token());
    source.Cancel();
    EXPECT_EQ(abandoned.Status(), TaskStatus::Cancelled);
    // The cancelled task ends at once, but its worker may still be running; this lets it finish
    // within the test.
    Settle();
}

// An object whose coroutine touches its members after a wait. Retiring it empties m_view, so a
// coroutine that went on afterwards would use a null view, and the raised counter would show it as
// well.
class Presenter : public Object
{
public:
    explicit Presenter(std::shared_ptr<int> memory)
        : m_memory(std::move(memory))
    {
    }

    Task<> LoadAsync(std::function<Task<>(CancellationToken)> wait)
    {
        auto const busy = Hold(m_isBusy);
        co_await wait(DestroyToken());
        ++*m_memory;
        m_view->InstanceId();
    }

    // Holds the object's own coroutine, so that the two can keep each other alive unless something
    // breaks the ring.
    Task<> m_kept = Task<>::Completed();

private:
    void OnRetired() override { m_view.Reset(); }

    std::shared_ptr<int> m_memory;
    Owned<Object> m_view = Make<Object>();
    bool m_isBusy = false;
};

TEST(Task, CoroutineOfARetiredObjectEndsSilentlyAndFreesIt)
{
    TaskSource<> const late;
    std::pair<char const*, std::function<Task<>(CancellationToken)>> const waits[] = {
        {"delay with token", [](auto token) { return Delay(5, token); }},
        {"delay without token", [](auto) { return Delay(0.5); }},
        {"source with token", [](auto token) { return TaskSource<>().Get(token); }},
        {"late answer", [&](auto) { return late.Get(); }},
        {"worker", [](auto) { return RunOnWorker([] {}); }},
        {"until cancelled", UntilCancelled},
    };
    for (auto const& [name, wait] : waits)
    {
        SCOPED_TRACE(name);
        LogCapture const log;
        auto const memory = std::make_shared<int>();
        auto presenter = Make<Presenter>(memory);
        Ref<Presenter> const reference = presenter;
        presenter->m_kept = presenter->LoadAsync(wait);

        // Retires the object while its coroutine is suspended; the weak reference must turn empty
        // at once.
        presenter.Reset();
        EXPECT_FALSE(reference);
        StepSeconds(1);
        Settle();
        // The answer comes only after the object has retired, and must not wake the coroutine into
        // it.
        if (name == std::string_view("late answer"))
            late.TrySetResult();
        // Only the test's own pointer is left, which shows that the object and its share of the
        // memory have been freed.
        EXPECT_EQ(memory.use_count(), 1);
        EXPECT_THAT(log.Lines(), IsEmpty());
    }
}

TEST(Task, ShutdownReclaimsWaitsThatNeverEnd)
{
    auto const memory = std::make_shared<int>();
    {
        auto const presenter = Make<Presenter>(memory);
        // Ignores the token it is given, so retiring the object cannot end the wait.
        auto const never = [](auto) { return TaskSource<>().Get(); };
        presenter->m_kept = presenter->LoadAsync(never);
        Trellis::Run(WhenAll(presenter->LoadAsync(never), presenter->LoadAsync(never)));
    }
    // The waiting coroutines still hold the retired object, and with it the second share of the
    // memory.
    EXPECT_EQ(memory.use_count(), 2);
    Shutdown();
    EXPECT_EQ(memory.use_count(), 1);
    // The coroutines were reclaimed without running on: the counter behind the wait was never
    // raised.
    EXPECT_EQ(*memory, 0);
}

Task<> LeadTheWay(TaskSource<> next)
{
    // Runs when the coroutine is destroyed, since the wait below never ends, and so settles the
    // other's source in the middle of a shutdown.
    Finally const end([=] { next.TrySetResult(); });
    co_await TaskSource<>().Get();
}

Task<> FollowOn(TaskSource<> turn, std::shared_ptr<bool> hasCome)
{
    co_await turn.Get();
    *hasCome = true;
}

TEST(Task, ShutdownLetsNobodyGoOn)
{
    TaskSource<> const turn;
    auto const hasCome = std::make_shared<bool>();
    Trellis::Run(LeadTheWay(turn));
    Trellis::Run(FollowOn(turn, hasCome));
    // Destroying the first coroutine settles the turn that the second waits for. The second must
    // not resume, yet it has to be freed, which the use count of 1 shows.
    Shutdown();
    EXPECT_FALSE(*hasCome);
    EXPECT_EQ(hasCome.use_count(), 1);
}

TEST(Task, MemberCoroutineRefusesAnObjectThatItCannotKeep)
{
    // Not created by Make, so the coroutine cannot hold it alive across a wait and must fail
    // instead of starting.
    Presenter onTheStack(nullptr);
    EXPECT_THROW(onTheStack.LoadAsync(UntilCancelled).Take(), InvalidOperation);
}

}

}
