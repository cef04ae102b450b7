/*
 * Runs an action at the end of the frame and lets its task finish normally whatever happens:
 * OnAsync wraps the waiting coroutine in Quietly, which swallows a cancellation and logs other
 * exceptions.
 */
#include "core/extensions/TaskUtility.h"

#include "engine/base/Log.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"

namespace Corvelle
{

namespace
{

Task<> AtEndOfFrame(Callback<> action, CancellationToken token)
{
    co_await Frame::End(token);
    action();
}

}

Task<> TaskUtility::OnAsync(Callback<> action, CancellationToken token)
{
    return Quietly(AtEndOfFrame(std::move(action), std::move(token)));
}

Task<> TaskUtility::Quietly(Task<> task)
{
    try
    {
        co_await SuppressCancellation(std::move(task));
    }
    catch (...)
    {
        Log::Error("{}", MessageOf(std::current_exception()));
    }
}

}
