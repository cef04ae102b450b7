#pragma once

#include "engine/drawing/ScreenRecorder.h"

#include <benchmark/benchmark.h>

#include <functional>

namespace Trellis::Bench
{

// Measures frames up to the list of what to draw: the graphics driver's own time is left out.
class FrameMeter
{
public:
    // Lets motions and loads end, so that they do not count.
    void WarmUp();

    // Calls the function once an iteration, and reports allocations and draw calls. The function calls Step.
    void Measure(benchmark::State&, std::function<void()> const& frame);

    // True when the frame had to be drawn.
    bool Step();

    // Makes the next frame count as drawn, even if it looks like the last.
    void Invalidate() { m_recorder.Invalidate(); }

private:
    ScreenRecorder m_recorder;
    double m_drawCalls = 0;
};

}
