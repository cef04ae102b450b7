/*
 * Drives the engine's frames by hand, so that tests decide how much time passes. The fixed steps
 * and Settle all end in Frame::Step.
 */
#include "tests/engine/support/Frames.h"

#include <chrono>
#include <cmath>
#include <thread>

namespace Trellis::Testing
{

void StepFrames(int count)
{
    for (int i = 0; i < count; ++i)
        Frame::Step(frameSeconds);
}

void StepSeconds(double seconds)
{
    // Rounds because 0.3 / frameSeconds lands just below 9, which a bare cast would cut to 8.
    StepFrames(static_cast<int>(std::lround(seconds / frameSeconds)));
}

void StepUntil(std::function<bool()> const& condition)
{
    using namespace std::chrono_literals;
    auto const deadline = std::chrono::steady_clock::now() + 120s;
    // The engine's clock stands while work is pending, so only the real deadline above can end a
    // wait for stuck work.
    auto const end = Time::UnscaledElapsed() + 600;
    while (!condition())
    {
        if (Time::UnscaledElapsed() > end || std::chrono::steady_clock::now() > deadline)
            throw std::runtime_error("what the test waits for did not happen");
        auto const isPending = Frame::HasPendingWork();
        if (isPending)
            std::this_thread::sleep_for(500us);
        Frame::Step(isPending ? 0 : frameSeconds);
    }
}

void Settle()
{
    // One request may lead to the next a frame or two later.
    int quietFrames = 0;
    StepUntil(
        [&]
        {
            // Any pending work starts the count again; four quiet frames in a row end the wait.
            quietFrames = Frame::HasPendingWork() ? 0 : quietFrames + 1;
            return quietFrames > 3;
        });
}

}
