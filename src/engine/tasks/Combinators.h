#pragma once

#include "engine/tasks/TaskSource.h"

#include <tuple>
#include <vector>

namespace Trellis
{

namespace Detail
{

// Waits for the end of a task without taking its outcome.
struct UntilDone
{
    TaskBase& Awaited;

    bool await_ready() const noexcept { return Awaited.IsDone(); }
    void await_suspend(std::coroutine_handle<> waiter) const noexcept { Awaited.await_suspend(waiter); }
    void await_resume() const noexcept {}
};

template<class T>
Task<> StoreResult(Task<T> task, std::shared_ptr<std::optional<ValueOf<T>>> slot)
{
    if constexpr (std::is_void_v<T>)
    {
        co_await task;
        slot->emplace();
    }
    else
    {
        slot->emplace(co_await task);
    }
}

template<class T>
using ResultSlot = std::shared_ptr<std::optional<ValueOf<T>>>;

}

// Ends when all have succeeded, or at once with the first failure or cancellation; the others then run on.
Task<> WhenAll(std::vector<Task<>>);

template<class T>
    requires(!std::is_void_v<T>)
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks)
{
    std::vector<Detail::ResultSlot<T>> slots;
    std::vector<Task<>> stores;
    for (auto& task : tasks)
        stores.push_back(Detail::StoreResult(std::move(task), slots.emplace_back(std::make_shared<std::optional<T>>())));
    co_await WhenAll(std::move(stores));

    std::vector<T> values;
    values.reserve(slots.size());
    for (auto const& slot : slots)
        values.push_back(std::move(**slot));
    co_return values;
}

// auto [novel, tickets] = co_await WhenAll(FetchNovel(), FetchTickets()); the compiler of this project starts them from left to right.
template<class... T>
Task<std::tuple<Detail::ValueOf<T>...>> WhenAll(Task<T>... tasks)
{
    std::tuple<Detail::ResultSlot<T>...> const slots{std::make_shared<std::optional<Detail::ValueOf<T>>>()...};
    std::vector<Task<>> stores;
    std::apply([&](auto const&... slot) { (stores.push_back(Detail::StoreResult(std::move(tasks), slot)), ...); }, slots);
    co_await WhenAll(std::move(stores));
    co_return std::apply([](auto const&... slot) { return std::tuple<Detail::ValueOf<T>...>(std::move(**slot)...); }, slots);
}

// True when the task was cancelled. Errors pass.
Task<bool> SuppressCancellation(Task<>);

// Nothing when the task was cancelled. Errors pass.
template<class T>
    requires(!std::is_void_v<T>)
Task<std::optional<T>> SuppressCancellation(Task<T> task)
{
    co_await Detail::UntilDone{task};
    if (task.Status() == TaskStatus::Cancelled)
        co_return std::nullopt;
    co_return task.Take();
}

// Stops waiting when the token is cancelled; the task itself runs on.
template<class T>
Task<T> WithCancellation(Task<T> task, CancellationToken token)
{
    TaskSource<T> const source;
    source.Follow(std::move(task));
    return source.Get(std::move(token));
}

// Ends, without an error, inside the call that cancels the token.
Task<> UntilCancelled(CancellationToken);

}
