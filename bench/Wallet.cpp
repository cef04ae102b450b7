/*
 * Measures two ticket screens frame by frame, one left idle while its countdown runs and one
 * scrolled from end to end. Both go through On, which prepares the server's data, shows the scene
 * from the home screen and warms up the meter before it hands it over.
 */
#include "bench/FrameMeter.h"
#include "bench/OnHomeScreen.h"
#include "screens/wallet/history/TicketUseHistoryListView.h"
#include "screens/wallet/history/TicketUseHistoryScreenParameter.h"
#include "screens/wallet/shared/OwnSharedTicketScreenParameter.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

namespace
{

constexpr int framesPerSecond = 60;

// With a free ticket on its way, and some on hand.
template<class Scene>
void On(benchmark::State& state, std::function<void(Bench::FrameMeter&)> const& measure)
{
    auto const open = [&](benchmark::State&)
    {
        UIService::Instance()->ShowSceneUI<Scene>();
        Bench::FrameMeter meter;
        meter.WarmUp();
        measure(meter);
    };
    auto const prepare = [](LocalApp const& app) { app.RunningServer().Set("/users/haru.reads@example.com/wallet/freeTickets", 1); };
    OnHomeScreen(state, open, prepare, {.TicketUseMethod = TicketUseMethod::General});
}

// A frame is drawn for each second of the countdown, and none in between.
void IdleCountdown(benchmark::State& state)
{
    On<Screens::OwnSharedTicketScreen>(state,
        [&](auto& meter)
        {
            int drawn = 0;
            // Read from the same clock that the act moves on, so "seconds" is the time that the
            // countdown has seen and not that of the run.
            auto const start = DateTimeOffset::UtcNow();
            meter.Measure(state,
                [&]
                {
                    // Sixty steps make a second of the countdown, however fast they run. The 600
                    // iterations cover ten seconds, against which "frames drawn" can be held.
                    AdvanceWallClock(TimeSpan::FromSeconds(1.0 / framesPerSecond));
                    drawn += meter.Step() ? 1 : 0;
                });
            state.counters["frames drawn"] = drawn;
            state.counters["seconds"] = (DateTimeOffset::UtcNow() - start).TotalSeconds();
        });
}

void TicketHistoryScroll(benchmark::State& state)
{
    On<Screens::TicketUseHistoryScreen>(state,
        [&](auto& meter)
        {
            std::vector<Shared<TicketUseHistoryModel>> rows;
            for (int part = 1; part <= state.range(0); ++part)
                rows.emplace_back(TicketUseHistoryModel{"", "비가 그친 뒤", part, "덜 마른 우산", {}, TicketType::PaidRental});
            auto& list = UIService::Instance()->CurrentScene()->Node().FindDown<Screens::TicketUseHistoryListView>()->Adapter();
            // The rows are put straight into the list, so their number does not depend on what the
            // server has.
            list.SetItems(rows);
            double step = 40;
            meter.Measure(state,
                [&]
                {
                    // Turns at both ends and otherwise keeps its direction.
                    step = list.Position() <= 0 ? 40 : list.DistanceToEnd() <= 0 ? -40 : step;
                    list.ScrollBy(step);
                    meter.Step();
                });
        });
}

BENCHMARK(IdleCountdown)->Unit(benchmark::kMicrosecond)->Iterations(600);
// The two lengths show whether a frame costs more when the list is longer.
BENCHMARK(TicketHistoryScroll)->Unit(benchmark::kMicrosecond)->Iterations(3600)->Arg(20)->Arg(10'000);

}

}
