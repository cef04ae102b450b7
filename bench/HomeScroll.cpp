/*
 * Measures the home screen in motion and at rest. OnHomeScreen launches the app, hands over to
 * Scroll or Rest once the screen is open, and shuts the app down. Both wait for loads and motions
 * to end before they measure.
 */
#include "bench/FrameMeter.h"
#include "bench/OnHomeScreen.h"
#include "engine/lists/ScrollView.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

namespace
{

constexpr double distancePerFrame = 40;

// The page goes down and up at the speed of a fling while the carousel turns.
void Scroll(benchmark::State& state)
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
            // Turns round at the ends and keeps its direction between them. At the top the step is
            // 40, at the bottom -40.
            step = page->Position() <= 0 ? distancePerFrame : page->DistanceToEnd() <= 0 ? -distancePerFrame : step;
            page->ScrollBy(step);
            meter.Step();
            // The clock's difference is converted to microseconds as a double, so both arguments
            // have one type.
            longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - start);
        });
    state.counters["longest us"] = longest.count();
}

// The page rests at its end, while the carousel goes on turning out of view.
void Rest(benchmark::State& state)
{
    Bench::FrameMeter meter;
    meter.WarmUp();
    auto const page = UIService::Instance()->CurrentScene()->Node().FindDown<ScrollView>();
    page->ScrollBy(page->DistanceToEnd());
    // The jump to the end may start loads or motions of its own, so they get time to finish too.
    meter.WarmUp();

    int drawn = 0;
    meter.Measure(state, [&] { drawn += meter.Step() ? 1 : 0; });
    // A total, not an average: at most the 600 iterations registered below.
    state.counters["frames drawn"] = drawn;
}

void HomeScroll(benchmark::State& state)
{
    OnHomeScreen(state, Scroll);
}

void IdleHome(benchmark::State& state)
{
    OnHomeScreen(state, Rest);
}

BENCHMARK(HomeScroll)->Unit(benchmark::kMicrosecond)->Iterations(3600);
BENCHMARK(IdleHome)->Unit(benchmark::kMicrosecond)->Iterations(600);

}

}
