/*
 * Loads a fixed list of paths through one provider and keeps the results in the order of the
 * paths. EnsureLoadedAsync returns at once when something usable is held, and otherwise joins or
 * starts the fetch in m_pending. When that fetch arrives, m_isPendingWanted decides whether its
 * results are kept.
 */
#include "player/loading/ResourceLoader.h"

#include "engine/base/Guards.h"
#include "engine/tasks/Combinators.h"
#include "engine/text/Utf16.h"
#include "player/Engine.h"
#include "player/loading/ResourceProviderManager.h"

#include <algorithm>

namespace Plumvine::Episode
{

ResourceLoader::ResourceLoader(Ref<IResourceProvider> provider, std::vector<std::string> paths, AssetManagement::AssetType type)
    : m_provider(std::move(provider))
    , m_paths(std::move(paths))
    , m_type(type)
{
}

void ResourceLoader::UnloadAll()
{
    // The fetch itself is not cancelled; it reads this flag when it arrives.
    m_isPendingWanted = false;
    m_resources.clear();
}

bool ResourceLoader::IsLoaded() const
{
    auto const isUsable = [this](Resource const& resource) { return resource.Asset && !m_type.IsDestroyed(resource.Asset.get()); };
    // One usable asset is enough, because blank paths and missing assets leave nulls in the list.
    // If all are null or destroyed, the next request fetches again.
    return std::ranges::any_of(m_resources, isUsable);
}

Task<> ResourceLoader::EnsureLoadedAsync()
{
    if (IsLoaded())
        return Task<>::Completed();

    // Set even when a fetch is already running, so that a request after UnloadAll takes up that
    // fetch again.
    m_isPendingWanted = true;
    if (!m_pending)
        m_pending.emplace([this] { return FetchAsync(); });
    return m_pending->Get();
}

Task<> ResourceLoader::FetchAsync()
{
    // Also runs after a failure, so that the next caller starts a new fetch.
    Finally const forget([this] { m_pending.reset(); });

    std::vector<Task<Resource>> loads;
    // A blank path still takes its place with an empty resource, which keeps results and paths
    // aligned.
    for (auto const& path : m_paths)
        loads.push_back(IsEmptyOrWhiteSpace(path) ? Task<Resource>::Completed() : m_provider->LoadAsync(path, m_type));
    auto resources = co_await WhenAll(std::move(loads));
    if (m_isPendingWanted)
        m_resources = std::move(resources);
}

SingleResourceRegistry const& ResourceLoader::AsSingle(IResourceRegistry const& registry)
{
    if (auto const* const single = std::get_if<SingleResourceRegistry>(&registry))
        return *single;
    throw InvalidOperation("this stage object needs a resource registry with one path");
}

MultipleResourceRegistry const& ResourceLoader::AsMultiple(IResourceRegistry const& registry)
{
    if (auto const* const multiple = std::get_if<MultipleResourceRegistry>(&registry))
        return *multiple;
    throw InvalidOperation("this stage object needs a resource registry with a list of paths");
}

Ref<IResourceProvider> ResourceLoader::ProviderOf(Engine const& engine, ResourceProviderType type)
{
    return engine.GetService<IResourceProviderManager>()->Get(type);
}

}
