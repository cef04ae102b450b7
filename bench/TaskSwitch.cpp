#include "bench/AllocationCounter.h"
#include "engine/base/Shutdown.h"
#include "engine/tasks/Frame.h"

#include <benchmark/benchmark.h>

namespace Trellis::Bench
{

namespace
{

Task<> WaitEveryFrame()
{
    while (true)
        co_await Frame::Update();
}

// What it costs to resume a task and let it wait again. The frame around it is shared among many, so that it does not count.
void TaskSwitch(benchmark::State& state)
{
    constexpr int taskCount = 1000;
    for (int i = 0; i < taskCount; ++i)
        Run(WaitEveryFrame());

    AllocationCounter const allocations;
    while (state.KeepRunningBatch(taskCount))
        Frame::Step(1.0f / 60);
    state.counters["allocations"] = benchmark::Counter(static_cast<double>(allocations.Count()), benchmark::Counter::kAvgIterations);
    Shutdown();
}

BENCHMARK(TaskSwitch);

}

}
