#include "bench/FrameMeter.h"
#include "engine/base/Shutdown.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Frame.h"
#include "tools/gallery/Gallery.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

namespace
{

// Frames of the page of controls.
void MeasureFrames(benchmark::State& state, void (*beforeFrame)())
{
    {
        auto const gallery = Make<Gallery>();
        gallery->ShowPage("Controls");
        Bench::FrameMeter meter;
        meter.WarmUp();
        meter.Measure(state,
            [&]
            {
                beforeFrame();
                meter.Step();
            });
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
