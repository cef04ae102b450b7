#pragma once

#include "engine/tasks/Frame.h"
#include "tools/programs/LocalApp.h"

#include <thread>

namespace Plumvine
{

// Frames come at the pace of a display, as they do in a window: the start-up mostly waits for them. False when the condition never holds.
inline bool RunUntil(std::function<bool()> const& condition)
{
    constexpr int longestWait = 600;
    for (int frame = 0; frame < longestWait && !condition(); ++frame)
    {
        auto const next = std::chrono::steady_clock::now() + std::chrono::microseconds(16'667);
        Frame::Step(1.0f / 60);
        std::this_thread::sleep_until(next);
    }
    return condition();
}

inline bool RunUntilScene(std::string_view name)
{
    return RunUntil([name] { return LocalApp::SceneName() == name; });
}

}
