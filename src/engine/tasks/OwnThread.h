#pragma once

#include "engine/tasks/Frame.h"

#include <future>
#include <thread>

namespace Trellis
{

// As RunOnWorker, for work that waits for the user or for another program and may never end. It takes up no worker, does not count as
// pending work, and Shutdown leaves it behind; so it must not use the engine at all.
template<class Work, class T = std::invoke_result_t<Work&>>
Task<T> RunOnOwnThread(Work work, CancellationToken token = {})
{
    std::packaged_task<T()> job(std::move(work));
    auto result = job.get_future();
    std::thread(std::move(job)).detach();
    do
        co_await Frame::Next(token);
    while (result.wait_for(std::chrono::seconds(0)) != std::future_status::ready);
    co_return result.get();
}

}
