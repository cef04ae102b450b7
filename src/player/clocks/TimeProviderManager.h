/*
 * Keeps clocks by id in a map that owns them. Get hands out a reference to a clock, and a clock
 * leaves the map through Remove or when Teardown empties it.
 */
#pragma once

#include "player/IEngineService.h"
#include "player/clocks/TimeProvider.h"

#include <map>
#include <string>
#include <string_view>

namespace Plumvine::Episode
{

class TimeProviderManager final : public Object, public IEngineService
{
public:
    // An unknown id gives null, so the caller has to check the result.
    Ref<ITimeProvider> Get(std::string_view id) const
    {
        auto const found = m_timeProviders.find(id);
        return found == m_timeProviders.end() ? nullptr : found->second.Get();
    }

    // The first clock of an id stays in use.
    void Add(std::string id, Owned<ITimeProvider> clock) { m_timeProviders.try_emplace(std::move(id), std::move(clock)); }
    bool Remove(std::string const& id) { return m_timeProviders.erase(id) > 0; }

    void Teardown() override { m_timeProviders.clear(); }

private:
    // The transparent comparator lets Get search by a string_view without building a string.
    std::map<std::string, Owned<ITimeProvider>, std::less<>> m_timeProviders;
};

using ITimeProviderManager = TimeProviderManager;

}
