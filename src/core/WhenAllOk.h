#pragma once

#include "core/Result.h"
#include "engine/tasks/Combinators.h"

namespace Corvelle
{

namespace Detail
{

template<class T, class TError>
Task<T> ValueOf(Task<Result<T, TError>> task)
{
    auto result = co_await task;
    if (!result.IsOk())
        throw OperationCanceled();
    co_return std::move(result).Value();
}

}

// The values of all, or nothing as soon as one has failed: who waits for a silent server waits once. The others then run on.
//     auto const read = co_await WhenAllOk(FetchNovel(), FetchTickets());
template<class... T, class... TError>
auto WhenAllOk(Task<Result<T, TError>>... tasks)
{
    return SuppressCancellation(WhenAll(Detail::ValueOf(std::move(tasks))...));
}

}
