#pragma once

#include "api/QuietScope.h"
#include "core/Result.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"

#include <functional>
#include <optional>

namespace Plumvine::Services
{

// Makes something at the server once, also when a reply gets lost. A try that failed may have made it all the same, so what the server
// holds is read at once, and where that fails too, before the next try.
template<class T, class TError = Unit>
class Creation final : public Object
{
public:
    // Looks at the server for what the try has made, and takes nothing else for it.
    using Search = std::function<Task<Result<std::optional<T>>>()>;

    Task<Result<T, TError>> MakeAsync(Task<Result<T, TError>> attempt, Search search)
    {
        auto const made = co_await attempt;
        if (made.IsOk())
            co_return made;
        m_search = std::move(search);
        auto const found = co_await Network::WebServiceHelper::Quietly([this] { return FindFormerAsync(); });
        if (found.IsOk() && found.Value())
            co_return Ok(*found.Value());
        co_return made;
    }

    // What the last try has made, if nobody could tell so far. To be asked before each new one.
    Task<Result<std::optional<T>>> FindFormerAsync()
    {
        if (!m_search)
            co_return Ok(std::optional<T>());
        auto const found = co_await m_search();
        if (found.IsOk())
            m_search = nullptr;
        co_return found;
    }

private:
    Search m_search;
};

}
