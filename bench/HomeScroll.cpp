#include "bench/FrameMeter.h"
#include "bench/RunUntilScene.h"
#include "engine/base/Shutdown.h"
#include "engine/lists/ScrollView.h"
#include "engine/storage/TemporaryFolder.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

namespace
{

constexpr double distancePerFrame = 40;

// The page goes down and up at the speed of a fling while the carousel turns.
void MeasureFrames(benchmark::State& state)
{
    Bench::FrameMeter meter;
    meter.WarmUp();

    auto const page = UIService::Instance()->CurrentScene()->Node().FindDown<ScrollView>();
    auto step = distancePerFrame;
    std::chrono::duration<double, std::micro> longest{};
    meter.Measure(state,
        [&]
        {
            auto const start = std::chrono::steady_clock::now();
            step = page->Position() <= 0 ? distancePerFrame : page->DistanceToEnd() <= 0 ? -distancePerFrame : step;
            page->ScrollBy(step);
            meter.Step();
            longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - start);
        });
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
