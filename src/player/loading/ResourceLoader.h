#pragma once

#include "engine/tasks/TaskSource.h"
#include "player/loading/ResourceProvider.h"
#include "player/loading/ResourceRegistry.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Plumvine::Episode
{

class Engine;

// Holds the assets of one stage object. Callers that overlap share one load; after a failure the next caller tries again. Dropping the
// loader unloads all, also what is still on its way.
class ResourceLoader : public Object
{
public:
    ResourceLoader(Ref<IResourceProvider>, std::vector<std::string> paths, AssetManagement::AssetType);

    // A load that is under way is given back when it arrives, unless somebody asks for it again before that.
    void UnloadAll();

protected:
    Task<> EnsureLoadedAsync();

    // One for each path, or none while nothing is loaded.
    std::vector<Resource> const& Resources() const { return m_resources; }

    // These throw InvalidOperation for a registry of another kind.
    static SingleResourceRegistry const& AsSingle(IResourceRegistry const&);
    static MultipleResourceRegistry const& AsMultiple(IResourceRegistry const&);
    static Ref<IResourceProvider> ProviderOf(Engine const&, ResourceProviderType);

private:
    void OnRetired() override { UnloadAll(); }

    bool IsLoaded() const;
    Task<> FetchAsync();

    Ref<IResourceProvider> m_provider;
    std::vector<std::string> m_paths;
    AssetManagement::AssetType m_type;
    std::optional<SharedTask<>> m_pending;
    bool m_isPendingWanted = false;
    std::vector<Resource> m_resources;
};

// m_loader = SingleResourceLoader<Texture>::Create(*engine, Metadata().ResourceRegistry);
template<class T>
class SingleResourceLoader final : public ResourceLoader
{
public:
    SingleResourceLoader(Ref<IResourceProvider> provider, std::string path)
        : ResourceLoader(std::move(provider), {std::move(path)}, AssetManagement::AssetType::Of<T>())
    {
    }

    static Owned<SingleResourceLoader> Create(Engine const& engine, IResourceRegistry const& registry)
    {
        auto const& [provider, path] = AsSingle(registry);
        return Make<SingleResourceLoader>(ProviderOf(engine, provider), path);
    }

    // Null until it is loaded, for a blank path, and for an asset that does not exist.
    std::shared_ptr<T> Get() const { return Resources().empty() ? nullptr : std::static_pointer_cast<T>(Resources().front().Asset); }

    Task<std::shared_ptr<T>> LoadAsync()
    {
        co_await EnsureLoadedAsync();
        co_return Get();
    }
};

// Asks for all of its paths at once.
template<class T>
class MultipleResourceLoader final : public ResourceLoader
{
public:
    MultipleResourceLoader(Ref<IResourceProvider> provider, std::vector<std::string> paths)
        : ResourceLoader(std::move(provider), std::move(paths), AssetManagement::AssetType::Of<T>())
    {
    }

    static Owned<MultipleResourceLoader> Create(Engine const& engine, IResourceRegistry const& registry)
    {
        auto const& [provider, paths] = AsMultiple(registry);
        return Make<MultipleResourceLoader>(ProviderOf(engine, provider), paths);
    }

    // In the order of the paths, with null for a blank one and for an asset that does not exist. Empty until it is loaded.
    std::vector<std::shared_ptr<T>> Get() const
    {
        std::vector<std::shared_ptr<T>> assets;
        for (auto const& resource : Resources())
            assets.push_back(std::static_pointer_cast<T>(resource.Asset));
        return assets;
    }

    Task<std::vector<std::shared_ptr<T>>> LoadAsync()
    {
        co_await EnsureLoadedAsync();
        co_return Get();
    }
};

}
