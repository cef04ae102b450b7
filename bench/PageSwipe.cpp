/*
 * Measures swiping through the pages of three screens. PageSwipe has the server prepared, launches
 * the app to its home screen, opens the screen given as a function pointer and then lets
 * MeasureFrames move its pager back and forth. Time is reported per frame, with the longest frame
 * apart.
 */
#include "bench/FrameMeter.h"
#include "bench/OnHomeScreen.h"
#include "bench/ThreadTime.h"
#include "engine/lists/Pager.h"
#include "screens/browse/categories/CategoryNovelsScreenUIParameter.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/browse/ranking/RankingScreenParameter.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

namespace
{

// 60 frames of 54 make 3240 a second, which is three pages of 1080, or 20 frames a page.
constexpr double distancePerFrame = 54;

// The pages go by to the last and back, three in a second. The frames in which a page is first seen count too.
void MeasureFrames(benchmark::State& state)
{
    Bench::FrameMeter meter;
    meter.WarmUp();

    auto const pager = UIService::Instance()->CurrentScene()->Node().FindDown<Pager>();
    auto step = distancePerFrame;
    auto longest = 0.0;
    meter.Measure(state,
        [&]
        {
            auto const start = Bench::MillisecondsOfThisThread();
            step = pager->Position() <= 0 ? distancePerFrame : pager->DistanceToEnd() <= 0 ? -distancePerFrame : step;
            // Ends any motion of the pager's own, which would otherwise add to the step.
            pager->StopMovement();
            pager->ScrollBy(step);
            meter.Step();
            // Milliseconds times 1000 give microseconds. Only this thread's time counts here.
            longest = std::max(longest, 1000 * (Bench::MillisecondsOfThisThread() - start));
        });
    state.counters["longest us"] = longest;
}

void PageSwipe(benchmark::State& state, void (*open)(UIService&))
{
    auto const measure = [&](benchmark::State&)
    {
        open(*UIService::Instance());
        MeasureFrames(state);
    };
    // The copies are published before the launch, so the app finds them on its first request.
    OnHomeScreen(state, measure, [](LocalApp const& app) { app.PublishCopies(60); }, {.TicketUseMethod = TicketUseMethod::Individual});
}

template<class Scene>
void Open(UIService& service)
{
    service.ShowSceneUI<Scene>();
}

// 1200 frames at 20 a page pass about 60 pages.
BENCHMARK_CAPTURE(PageSwipe, Rankings, Open<Screens::NovelListScreen_Ranking>)->Unit(benchmark::kMicrosecond)->Iterations(1200);
BENCHMARK_CAPTURE(PageSwipe, Categories, Open<Screens::NovelListScreen_Category>)->Unit(benchmark::kMicrosecond)->Iterations(1200);
BENCHMARK_CAPTURE(PageSwipe, Library, Open<Screens::NovelListScreen_Library>)->Unit(benchmark::kMicrosecond)->Iterations(1200);

}

}
