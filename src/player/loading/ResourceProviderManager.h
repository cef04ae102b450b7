/*
 * Keeps one owned provider for each type and hands out references to it. Get gives null for a type
 * that has no provider.
 */
#pragma once

#include "player/IEngineService.h"
#include "player/loading/ResourceProvider.h"
#include "player/loading/ResourceRegistry.h"

#include <map>

namespace Plumvine::Episode
{

class ResourceProviderManager final : public Object, public IEngineService
{
public:
    // The first provider of a type stays in use.
    void Register(ResourceProviderType type, Owned<IResourceProvider> provider) { m_providers.try_emplace(type, std::move(provider)); }

    // Extracting first means that the provider retires after it has left the map, so a lookup
    // during its retirement no longer finds it.
    void Unregister(ResourceProviderType type) { auto const retired = m_providers.extract(type); }

    Ref<IResourceProvider> Get(ResourceProviderType type) const
    {
        auto const found = m_providers.find(type);
        return found == m_providers.end() ? nullptr : found->second.Get();
    }

    // The map is emptied before the providers retire at the end of this scope.
    void Teardown() override { auto const retired = std::exchange(m_providers, {}); }

private:
    std::map<ResourceProviderType, Owned<IResourceProvider>> m_providers;
};

using IResourceProviderManager = ResourceProviderManager;

}
