#include "engine/host/Application.h"

#include "engine/base/Shutdown.h"
#include "engine/host/SingleInstance.h"
#include "engine/host/Window.h"
#include "engine/http/HttpClient.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"
#include "engine/tasks/Worker.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <utility>

namespace Trellis
{

namespace
{

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

// After a stall, animations go on from near where they were instead of jumping to their end.
constexpr auto longestFrame = 333ms;
// A screen that has been still for a while steps only often enough for timers. An event wakes it at once.
constexpr int framesUntilIdle = 30;
constexpr auto idleWait = 50ms;
// Enough for a file that is being written. What the user must not lose has been saved on Quitting.
constexpr auto patienceAtTheEnd = 2s;

std::sig_atomic_t volatile isAskedToEnd = 0;

// What the process was started to ignore stays ignored.
void Handle(int signal, void (*handler)(int))
{
    struct sigaction action = {};
    sigaction(signal, nullptr, &action);
    if (action.sa_handler == SIG_IGN)
        return;
    action.sa_handler = handler;
    action.sa_flags = SA_RESTART;
    sigaction(signal, &action, nullptr);
}

// A terminal that is closed, a session that ends and whoever calls kill ask the app to end.
void HandleSignals()
{
    isAskedToEnd = 0;
    for (auto const signal : {SIGHUP, SIGINT, SIGTERM})
        Handle(signal, [](int) { isAskedToEnd = 1; });

    // A log that nobody reads any more must not kill the app before it has saved. Programs that it starts get the usual behaviour back.
    Handle(SIGPIPE, [](int) {});
}

struct Pace
{
    int FramesPerSecond = 60;
};

// Rounded down, so that a display of the same rate sets the pace.
std::chrono::milliseconds ShortestFrame()
{
    return 1000ms / Application::TargetFrameRate();
}

}

Application::Application(std::string const& title)
    : m_window(Make<Window>(title))
{
    HandleSignals();
}

Application::~Application()
{
    SingleInstance::StopAnswering();
    m_window.Reset();
    SetPatienceWithWorkers(patienceAtTheEnd);
    Shutdown();
}

int Application::TargetFrameRate()
{
    return Singleton<Pace>().FramesPerSecond;
}

void Application::SetTargetFrameRate(int framesPerSecond)
{
    Singleton<Pace>().FramesPerSecond = std::max(framesPerSecond, 1);
}

void Application::WaitForFrame(Clock::time_point due)
{
    HttpClient::WaitForAnswer(due, FinishedWorkSignal());
}

void Application::Run()
{
    auto lastStart = Clock::now();
    auto due = lastStart;
    while (!Platform::Get().IsQuitting())
    {
        auto const isIdle = m_window->StillFrames() >= framesUntilIdle && !Frame::HasPendingWork();
        WaitForFrame(due);
        m_window->HandleEvents(isIdle ? static_cast<int>(idleWait.count()) : 0);
        if (SingleInstance::TakeRequest())
            m_window->Raise();
        if (isAskedToEnd)
            Platform::Get().Quit();

        auto const start = Clock::now();
        auto const isEarly = start < due;
        if (!isEarly)
            due = start + ShortestFrame();

        // A chain of requests must not wait for a picture after each answer.
        m_window->SetDrawsFrames(!isEarly);
        auto const length = std::min<Clock::duration>(start - std::exchange(lastStart, start), longestFrame);
        Frame::Step(std::chrono::duration<float>(length).count());
    }
}

}
