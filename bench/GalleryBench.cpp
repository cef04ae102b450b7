/*
 * Times frames of one gallery page in two ways, forced to be drawn again or left as they are,
 * through a shared function that takes the difference as a callback.
 */
#include "bench/FrameMeter.h"
#include "engine/base/Shutdown.h"
#include "engine/tasks/Frame.h"
#include "tools/gallery/Gallery.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

namespace
{

// Frames of the page of controls.
void MeasureFrames(benchmark::State& state, void (*beforeFrame)(Bench::FrameMeter&))
{
    {
        // The inner block lets go of the gallery and the meter before Shutdown.
        auto const gallery = Make<Gallery>();
        gallery->ShowPage("Controls");
        Bench::FrameMeter meter;
        meter.WarmUp();
        meter.Measure(state,
            [&]
            {
                beforeFrame(meter);
                meter.Step();
            });
    }
    Shutdown();
}

void GalleryFrame(benchmark::State& state)
{
    // Without this, a frame that looks like the last would not be recorded and would cost less.
    MeasureFrames(state, [](Bench::FrameMeter& meter) { meter.Invalidate(); });
}

void StillFrame(benchmark::State& state)
{
    MeasureFrames(state, [](Bench::FrameMeter&) {});
}

BENCHMARK(GalleryFrame)->Unit(benchmark::kMicrosecond);
BENCHMARK(StillFrame)->Unit(benchmark::kMicrosecond);

}

}
