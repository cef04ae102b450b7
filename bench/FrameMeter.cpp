/*
 * Runs frames of 1/60 s and reports, for each iteration, this thread's allocations and the
 * recorded draw calls. Step adds to the tally that Measure clears first, so frames of a warm-up do
 * not count.
 */
#include "bench/FrameMeter.h"

#include "bench/AllocationCounter.h"
#include "engine/tasks/Frame.h"

namespace Trellis::Bench
{

void FrameMeter::WarmUp()
{
    // At least one second of frames, then as many as pending work needs. Work that never ends
    // would keep this running.
    for (int frame = 0; frame < 60 || Frame::HasPendingWork(); ++frame)
        Step();
}

void FrameMeter::Measure(benchmark::State& state, std::function<void()> const& frame)
{
    m_drawCalls = 0;
    AllocationCounter const allocations;
    for ([[maybe_unused]] auto const iteration : state)
        frame();
    // Read before the counters are filled in, since that may allocate too.
    auto const allocationCount = static_cast<double>(allocations.Count());
    state.counters["allocations"] = {allocationCount, benchmark::Counter::kAvgIterations};
    state.counters["draw calls"] = {m_drawCalls, benchmark::Counter::kAvgIterations};
}

bool FrameMeter::Step()
{
    Frame::Step(1.0f / 60);
    if (!m_recorder.Record())
        return false;
    m_drawCalls += m_recorder.List().DrawCallCount();
    return true;
}

}
