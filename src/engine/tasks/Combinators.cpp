#include "engine/tasks/Combinators.h"

namespace Trellis
{

namespace
{

struct Join
{
    size_t Remaining = 0;
    TaskSource<> Done;
};

Task<> Arrive(Task<> task, std::shared_ptr<Join> join)
{
    co_await Detail::UntilDone{task};
    if (task.Status() == TaskStatus::Cancelled)
        join->Done.TrySetCanceled();
    else if (task.Status() == TaskStatus::Succeeded && --join->Remaining == 0)
        join->Done.TrySetResult();
    else if (task.Status() == TaskStatus::Failed && !join->Done.IsDone())
        join->Done.Follow(std::move(task));
}

}

Task<> WhenAll(std::vector<Task<>> tasks)
{
    if (tasks.empty())
        return Task<>::Completed();
    auto const join = std::make_shared<Join>(tasks.size());
    for (auto& task : tasks)
        Run(Arrive(std::move(task), join));
    return join->Done.Get();
}

Task<bool> SuppressCancellation(Task<> task)
{
    co_await Detail::UntilDone{task};
    if (task.Status() == TaskStatus::Cancelled)
        co_return true;
    task.Take();
    co_return false;
}

Task<> UntilCancelled(CancellationToken token)
{
    TaskSource<> const cancelled;
    auto const registration = token.Register([cancelled] { cancelled.TrySetResult(); });
    co_await cancelled.Get();
}

}
