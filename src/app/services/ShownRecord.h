#pragma once

#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"

#include <algorithm>
#include <vector>

namespace Plumvine::Services
{

// What a form has shown of a record that the server takes whole: as it was opened or last saved, and at every save since that may have
// arrived without an answer. What differs from any of them was changed by the user, also where it has been changed back.
template<class T>
class ShownRecord final : public Object
{
public:
    // When the form has loaded or saved the record.
    void Reset(T shown) { m_versions = {std::move(shown)}; }

    bool IsChanged(T const& edited) const
    {
        return std::ranges::any_of(m_versions, [&](T const& shown) { return shown != edited; });
    }

    // What the user has changed, on top of what the server has now. `rebase` does it for one version: see core/Rebase.h.
    template<class Rebasing>
    T Rebase(T const& edited, T current, Rebasing const& rebase) const
    {
        for (auto const& shown : m_versions)
            current = rebase(edited, shown, current);
        return current;
    }

    // The request saves what the form shows, which may differ from what it sends. A refusal leaves everything as it was.
    template<class Saved>
    Task<Saved> SendAsync(T edited, Task<Saved> request)
    {
        m_versions.push_back(std::move(edited));
        auto saved = co_await request;
        if (!saved.IsOk() && IsRefusal(saved.Error()))
            m_versions.pop_back();
        co_return saved;
    }

private:
    std::vector<T> m_versions;
};

}
