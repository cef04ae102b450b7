#pragma once

#include "api/Freshness.h"
#include "api/Quietly.h"
#include "core/Result.h"
#include "core/Shared.h"
#include "engine/tasks/Task.h"

#include <functional>
#include <optional>

namespace Plumvine::Services
{

// Asks the server. Whoever knows an older answer gets that when the request fails, and no dialog tells of it.
template<class T>
Task<Result<T>> Renew(
    std::optional<T> known, std::function<Task<Result<T>>()> fetch, std::function<void(T const&, Network::ReadMark)> store)
{
    auto const mark = Network::Freshness::Now();
    auto const reply = co_await (known ? Network::WebServiceHelper::Quietly(fetch) : fetch());
    if (reply.IsOk())
        store(reply.Value(), mark);
    else if (known)
        co_return Ok(*known);
    co_return reply;
}

// For records that are shared, where null stands for none.
template<class T>
std::optional<Shared<T>> Known(Shared<T> const& record)
{
    return record ? std::optional(record) : std::nullopt;
}

}
