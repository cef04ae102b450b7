/*
 * Measures layout and construction of one large screen made from text definitions. LayoutScreen
 * builds it once and keeps changing its width, while BuildScreen creates and destroys it in each
 * iteration. Both define the layouts first, since Instantiate finds them by name.
 */
#include "bench/AllocationCounter.h"
#include "engine/base/Shutdown.h"
#include "engine/layout/Instantiate.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Frame.h"

#include <benchmark/benchmark.h>

namespace Trellis::Bench
{

namespace
{

// 300 elements: 50 rows of 6.
void DefineScreen()
{
    DefineLayout("Bench/Row", R"(
        <Row style="margins" spacing="32" padding="16 0">
          <Image style="raised" width="168" aspect="0.7" radius="12"/>
          <Column weight="1" spacing="8">
            <Text style="row soft cut" literal="비가 그친 뒤에 우리는 다시 그 골목에서 만났다"/>
            <Text style="meta muted" literal="로맨스 / 윤슬"/>
          </Column>
          <Image style="raised round" width="164" height="72"/>
        </Row>)");
    std::string screen = R"(<Column width="1080">)";
    for (auto row = 0; row < 50; ++row)
        screen += R"(<Include layout="Bench/Row"/>)";
    DefineLayout("Bench/Screen", screen + "</Column>");
}

// Every element gets a new rectangle, as when the window is resized.
void LayoutScreen(benchmark::State& state)
{
    DefineScreen();
    auto const screen = Instantiate("Bench/Screen");
    // Starts after the screen is built, so only the allocations of laying out count.
    AllocationCounter const allocations;
    for (auto _ : state)
    {
        // The width alternates, 1080, 1200, 1080, so that each pass has a real change to work
        // through.
        screen->SetSizeAlong(Axis::Horizontal, screen->Size().X == 1080 ? 1200 : 1080);
        Scene::LayOutNow();
    }
    state.counters["allocations"] = {static_cast<double>(allocations.Count()), benchmark::Counter::kAvgIterations};
    Shutdown();
}

void BuildScreen(benchmark::State& state)
{
    DefineScreen();
    for (auto _ : state)
    {
        Instantiate("Bench/Screen")->Destroy();
        // Runs the work of a frame without letting time pass. It is timed together with building
        // and destroying.
        Frame::Step(0);
    }
    Shutdown();
}

BENCHMARK(LayoutScreen)->Unit(benchmark::kMicrosecond);
BENCHMARK(BuildScreen)->Unit(benchmark::kMicrosecond);

}

}
