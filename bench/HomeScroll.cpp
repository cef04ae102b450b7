#include "bench/AllocationCounter.h"
#include "bench/RunUntilScene.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/lists/ScrollView.h"
#include "engine/storage/TemporaryFolder.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

namespace
{

constexpr float frameSeconds = 1.0f / 60;
constexpr double distancePerFrame = 40;

// The page goes down and up at the speed of a fling while the carousel turns. A frame counts up to the list of what to draw: the graphics
// driver's own time is left out.
void MeasureFrames(benchmark::State& state)
{
    ScreenRecorder recorder;
    for (int frame = 0; frame < 60 || Frame::HasPendingWork(); ++frame)
    {
        Frame::Step(frameSeconds);
        recorder.Record();
    }

    auto const page = UIService::Instance()->CurrentScene()->Node().FindDown<ScrollView>();
    auto step = distancePerFrame;
    double drawCalls = 0;
    std::chrono::duration<double, std::micro> longest{};
    Bench::AllocationCounter const allocations;
    for ([[maybe_unused]] auto const iteration : state)
    {
        auto const start = std::chrono::steady_clock::now();
        step = page->Position() <= 0 ? distancePerFrame : page->DistanceToEnd() <= 0 ? -distancePerFrame : step;
        page->ScrollBy(step);
        Frame::Step(frameSeconds);
        if (recorder.Record())
            drawCalls += recorder.List().DrawCallCount();
        longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - start);
    }
    auto const allocationCount = static_cast<double>(allocations.Count());
    state.counters["allocations"] = {allocationCount, benchmark::Counter::kAvgIterations};
    state.counters["draw calls"] = {drawCalls, benchmark::Counter::kAvgIterations};
    state.counters["longest us"] = longest.count();
}

void HomeScroll(benchmark::State& state)
{
    TemporaryFolder const folder;
    Paths::SetUserFolder(folder / "user");
    LocalApp const app(folder / "app");
    app.RememberSignIn("haru.reads@example.com");
    app.Launch();
    if (RunUntilScene("MainScreen"))
        MeasureFrames(state);
    else
        state.SkipWithError("the home screen does not open");
    Shutdown();
    Paths::SetUserFolder({});
}

BENCHMARK(HomeScroll)->Unit(benchmark::kMicrosecond)->Iterations(3600);

}

}
