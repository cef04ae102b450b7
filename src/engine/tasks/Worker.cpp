#include "engine/tasks/Worker.h"

#include "engine/base/Shutdown.h"
#include "engine/tasks/Frame.h"
#include "engine/tasks/TaskSource.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace Trellis
{

namespace
{

// Left to itself, the allocator learns to serve picture-sized blocks from the heap of the worker that asks, and keeps them when they are
// freed: up to 125 MB after one episode. With a fixed threshold they go back to the system.
void ReturnLargeBlocksWhenFreed()
{
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);
#endif
}

// Made and destroyed on the main thread, so that what the work has captured is released there.
struct Job
{
    std::function<void()> Work;
    CancellationToken Token;
    std::exception_ptr Error;
    TaskSource<> Done;
    PendingWork Pending;
};

class WorkerPool : public Object
{
public:
    WorkerPool()
    {
        ReturnLargeBlocksWhenFreed();
        Frame::On(FramePhase::Deliver).Connect(this, [this] { Deliver(); });
        auto const count = std::clamp(std::thread::hardware_concurrency() / 2, 2u, 4u);
        while (m_threads.size() < count)
            m_threads.emplace_back([this](std::stop_token const& stop) { Work(stop); });

        // Jobs may use other singletons, so they end before any of those goes.
        AtShutdown(ShutdownStage::Tasks, [this] { m_threads.clear(); });
    }

    void Add(std::unique_ptr<Job> job)
    {
        std::scoped_lock const lock(m_mutex);
        m_waiting.push_back(std::move(job));
        m_hasWork.notify_one();
    }

private:
    void Work(std::stop_token const& stop)
    {
        std::unique_lock lock(m_mutex);
        while (m_hasWork.wait(lock, stop, [this] { return !m_waiting.empty(); }))
        {
            auto job = std::move(m_waiting.front());
            m_waiting.pop_front();
            lock.unlock();
            try
            {
                if (!job->Token.IsCancelled())
                    job->Work();
            }
            catch (...)
            {
                job->Error = std::current_exception();
            }
            lock.lock();
            m_finished.push_back(std::move(job));
        }
    }

    void Deliver()
    {
        std::vector<std::unique_ptr<Job>> finished;
        {
            std::scoped_lock const lock(m_mutex);
            finished.swap(m_finished);
        }
        for (auto const& job : finished)
        {
            if (job->Error)
                job->Done.TrySetError(job->Error);
            else
                job->Done.TrySetResult();
        }
    }

    std::mutex m_mutex;
    std::condition_variable_any m_hasWork;
    std::deque<std::unique_ptr<Job>> m_waiting;
    std::vector<std::unique_ptr<Job>> m_finished;
    std::vector<std::jthread> m_threads;
};

}

Task<> Detail::RunJob(std::function<void()> work, CancellationToken token)
{
    auto job = std::make_unique<Job>(std::move(work), token);
    auto const done = job->Done;
    Singleton<WorkerPool>().Add(std::move(job));
    return done.Get(std::move(token));
}

}
