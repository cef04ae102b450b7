#pragma once

#include "engine/host/Application.h"
#include "engine/tasks/Frame.h"
#include "tools/programs/LocalApp.h"

#include <chrono>
#include <functional>

namespace Plumvine
{

// Frames come as they do in a window. False when the condition does not hold within ten seconds.
inline bool RunUntil(std::function<bool()> const& condition)
{
    using Clock = std::chrono::steady_clock;
    constexpr auto longestWait = std::chrono::seconds(10);
    auto const giveUp = Clock::now() + longestWait;
    for (auto lastStart = Clock::now(); Clock::now() < giveUp && !condition();)
    {
        auto const start = Clock::now();
        Frame::Step(std::chrono::duration<float>(start - std::exchange(lastStart, start)).count());
        Application::WaitForFrame(start + std::chrono::microseconds(16'667));
    }
    return condition();
}

inline bool RunUntilScene(std::string_view name)
{
    return RunUntil([name] { return LocalApp::SceneName() == name; });
}

}
