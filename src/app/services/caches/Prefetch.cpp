#include "app/services/caches/Prefetch.h"

#include "engine/base/Log.h"
#include "engine/tasks/Combinators.h"

namespace Plumvine::Services
{

Task<Result<Unit>> Prefetch(Task<bool> fill)
{
    try
    {
        if ((co_await SuppressCancellation(std::move(fill))).value_or(true))
            co_return Ok();
    }
    catch (std::exception const& error)
    {
        Log::Error("{}", error.what());
    }
    co_return Error();
}

}
