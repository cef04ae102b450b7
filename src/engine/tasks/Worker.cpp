#include "engine/tasks/Worker.h"

#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/tasks/Frame.h"
#include "engine/tasks/TaskSource.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include <sys/eventfd.h>
#include <unistd.h>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace Trellis
{

namespace
{

// Left to itself, the allocator keeps freed pictures of any size: up to 125 MB after one episode. With fixed thresholds the large ones go
// back to the system. The small ones and some of the heap's end stay, since a graphics driver in software asks for as much again in every
// frame. A heap for each thread would keep another 14 MB, and that must be settled before the first thread starts.
#ifdef __GLIBC__
[[maybe_unused]] bool const keepsSomeFreedMemory
    = mallopt(M_MMAP_THRESHOLD, 1 << 20) && mallopt(M_TRIM_THRESHOLD, 32 << 20) && mallopt(M_ARENA_MAX, 1);
#endif

// Made and destroyed on the main thread, so that what the work has captured is released there.
struct Job
{
    std::function<void()> Work;
    CancellationToken Token;
    std::exception_ptr Error;
};

// Shared with the threads, since a stuck one outlives the pool.
class JobQueue
{
public:
    JobQueue() = default;
    JobQueue(JobQueue const&) = delete;
    JobQueue& operator=(JobQueue const&) = delete;
    ~JobQueue() { close(m_signal); }

    int Signal() const { return m_signal; }

    void Add(std::unique_ptr<Job> job)
    {
        std::scoped_lock const lock(m_mutex);
        m_waiting.push_back(std::move(job));
        ++m_unfinishedCount;
        m_hasWork.notify_one();
    }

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
            --m_unfinishedCount;
            m_hasFinished.notify_one();
            eventfd_write(m_signal, 1);
        }
    }

    std::vector<std::unique_ptr<Job>> TakeFinished()
    {
        std::scoped_lock const lock(m_mutex);
        if (m_finished.empty())
            return {};
        eventfd_t count = 0;
        eventfd_read(m_signal, &count);
        return std::exchange(m_finished, {});
    }

    // False when time has run out. What has not begun by then is dropped.
    bool WaitForAll(std::chrono::milliseconds patience)
    {
        std::unique_lock lock(m_mutex);
        auto const areFinished = m_hasFinished.wait_for(lock, patience, [this] { return m_unfinishedCount == 0; });
        m_waiting.clear();
        return areFinished;
    }

private:
    std::mutex m_mutex;
    std::condition_variable_any m_hasWork;
    std::condition_variable m_hasFinished;
    std::deque<std::unique_ptr<Job>> m_waiting;
    std::vector<std::unique_ptr<Job>> m_finished;
    int m_unfinishedCount = 0;
    int const m_signal = eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK);
};

class WorkerPool : public Object
{
public:
    WorkerPool()
    {
        Frame::On(FramePhase::Deliver).Connect(this, [this] { Deliver(); });
        auto const count = std::clamp(std::thread::hardware_concurrency() / 2, 2u, 4u);
        while (m_threads.size() < count)
            m_threads.emplace_back([queue = m_queue](std::stop_token const& stop) { queue->Work(stop); });

        // Jobs may use other singletons, so they end before any of those goes.
        AtShutdown(ShutdownStage::Tasks, [this] { EndThreads(); });
    }

    TaskSource<> Add(std::unique_ptr<Job> job)
    {
        auto done = m_waiters[job.get()].Done;
        m_queue->Add(std::move(job));
        return done;
    }

    int Signal() const { return m_queue->Signal(); }

    std::optional<std::chrono::milliseconds> Patience;

private:
    struct Waiter
    {
        TaskSource<> Done;
        PendingWork Pending;
    };

    void Deliver()
    {
        for (auto const& job : m_queue->TakeFinished())
        {
            auto const waiter = m_waiters.extract(job.get());
            if (job->Error)
                waiter.mapped().Done.TrySetError(job->Error);
            else
                waiter.mapped().Done.TrySetResult();
        }
    }

    void EndThreads()
    {
        if (Patience && !m_queue->WaitForAll(*Patience))
        {
            Log::Warning("A worker is stuck, and is left behind");
            for (auto& thread : m_threads)
            {
                thread.request_stop();
                thread.detach();
            }
        }
        m_threads.clear();
    }

    std::shared_ptr<JobQueue> m_queue = std::make_shared<JobQueue>();
    std::unordered_map<Job const*, Waiter> m_waiters;
    std::vector<std::jthread> m_threads;
};

}

void SetPatienceWithWorkers(std::chrono::milliseconds patience)
{
    Singleton<WorkerPool>().Patience = patience;
}

int FinishedWorkSignal()
{
    return Singleton<WorkerPool>().Signal();
}

Task<> Detail::RunJob(std::function<void()> work, CancellationToken token)
{
    auto const done = Singleton<WorkerPool>().Add(std::make_unique<Job>(std::move(work), token));
    return done.Get(std::move(token));
}

}
