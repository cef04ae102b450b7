#pragma once

#include "engine/tasks/Task.h"

#include <chrono>
#include <functional>

namespace Trellis
{

namespace Detail
{
Task<> RunJob(std::function<void()> job, CancellationToken);
}

// The next Shutdown waits no longer than this for the workers, and leaves those that are stuck to end with the process.
void SetPatienceWithWorkers(std::chrono::milliseconds);

// A file descriptor that can be read while a worker's answer waits for the next frame.
int FinishedWorkSignal();

// Runs the work on another thread and gives its result or error back on the main thread, in a later frame. The work must own what it
// uses and touch no Object. Cancelling ends the wait at once; work that has begun runs to its end, which Shutdown waits for.
template<class Work, class T = std::invoke_result_t<Work&>>
Task<T> RunOnWorker(Work work, CancellationToken token = {})
{
    struct Job
    {
        Work Function;
        std::optional<Detail::ValueOf<T>> Value;
    };
    auto const job = std::make_shared<Job>(Job{std::move(work), std::nullopt});
    if constexpr (std::is_void_v<T>)
    {
        co_await Detail::RunJob([job] { job->Function(); }, std::move(token));
    }
    else
    {
        co_await Detail::RunJob([job] { job->Value.emplace(job->Function()); }, std::move(token));
        co_return std::move(*job->Value);
    }
}

}
