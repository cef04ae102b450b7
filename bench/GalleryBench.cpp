#include "bench/AllocationCounter.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Frame.h"
#include "tools/gallery/Gallery.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

namespace
{

// Frames of the page of controls, up to the list of what to draw: the graphics driver's own time is left out.
void MeasureFrames(benchmark::State& state, void (*beforeFrame)())
{
    constexpr float frameSeconds = 1.0f / 60;
    {
        auto const gallery = Make<Gallery>();
        gallery->ShowPage("Controls");
        ScreenRecorder recorder;
        for (int frame = 0; frame < 60 || Frame::HasPendingWork(); ++frame)
        {
            Frame::Step(frameSeconds);
            recorder.Record();
        }

        double drawCalls = 0;
        Bench::AllocationCounter const allocations;
        for ([[maybe_unused]] auto const iteration : state)
        {
            beforeFrame();
            Frame::Step(frameSeconds);
            if (recorder.Record())
                drawCalls += recorder.List().DrawCallCount();
        }
        auto const allocationCount = static_cast<double>(allocations.Count());
        state.counters["allocations"] = {allocationCount, benchmark::Counter::kAvgIterations};
        state.counters["draw calls"] = {drawCalls, benchmark::Counter::kAvgIterations};
    }
    Shutdown();
}

void GalleryFrame(benchmark::State& state)
{
    MeasureFrames(state, Scene::InvalidateDrawing);
}

void StillFrame(benchmark::State& state)
{
    MeasureFrames(state, [] {});
}

BENCHMARK(GalleryFrame)->Unit(benchmark::kMicrosecond);
BENCHMARK(StillFrame)->Unit(benchmark::kMicrosecond);

}

}
