#pragma once

#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "engine/tasks/TaskContext.h"

#include <functional>

namespace Trellis
{

// Where tasks resume.
enum class FramePoint
{
    FrameStart,
    Update,
    AfterUpdates,
    EndOfFrame,
};

// Where the modules of the engine do their work. With the points, a frame is:
// time, Deliver, FrameStart, Input, Update (components, then tasks), BackKey, LateUpdate, AfterUpdates, Layout, Draw, EndOfFrame, Destroy.
enum class FramePhase
{
    Deliver, // Answers of the network, of devices and of worker threads arrive.
    Input,
    Update,
    BackKey,
    LateUpdate,
    Layout,
    Draw,
    Destroy,
};

// The clock of the frame loop, in seconds. It moves by Frame::Step alone, so tests and journeys decide how time passes.
namespace Time
{

float Delta();
float UnscaledDelta();
double Elapsed();
double UnscaledElapsed();
int64_t FrameCount();
float Scale();
void SetScale(float);

}

// Waits for the next occurrence of a point, which may lie in the same frame. A cancellation is noticed there, or at once when the token
// was cancelled before.
class [[nodiscard]] FrameWait : public ListLink
{
public:
    FrameWait(FramePoint point, CancellationToken token)
        : m_point(point)
        , m_token(std::move(token))
    {
    }

    bool await_ready() const { return m_token.IsCancelled(); }
    void await_suspend(std::coroutine_handle<>);
    void await_resume() const { m_token.ThrowIfCancelled(); }

    void Resume() const;

private:
    FramePoint m_point;
    CancellationToken m_token;
    std::coroutine_handle<> m_waiter;
    TaskContext m_context;
};

namespace Frame
{

FrameWait At(FramePoint, CancellationToken = {});
FrameWait Start(CancellationToken = {});
FrameWait Update(CancellationToken = {});
FrameWait AfterUpdates(CancellationToken = {});
FrameWait End(CancellationToken = {});

// The Update point of a later frame, never of this one.
Task<> Next(CancellationToken = {});

Signal<>& On(FramePhase);

// Runs one frame that lasts so many seconds. An error of a listener is logged and the frame goes on.
void Step(float seconds);

// True while a request, a load or a worker is under way. Tests and journeys then let frames pass without moving the clock.
bool HasPendingWork();

}

// Counts as pending work for as long as it lives.
class PendingWork
{
public:
    PendingWork();
    PendingWork(PendingWork const&);
    PendingWork& operator=(PendingWork const&) = default;
    ~PendingWork();
};

// A delay waits at least once, and the frame in which it starts does not count.
Task<> Delay(double seconds, CancellationToken = {}, FramePoint = FramePoint::Update);
Task<> DelayUnscaled(double seconds, CancellationToken = {}, FramePoint = FramePoint::Update);

// Asks at the next occurrence of the point and then once a frame.
Task<> WaitUntil(std::function<bool()> condition, CancellationToken = {}, FramePoint = FramePoint::Update);

// Goes on at once where there is nothing to wait for.
Task<> WaitWhile(std::function<bool()> condition, CancellationToken = {});

}
