#pragma once

#include "app/services/images/FetchFromCache.h"
#include "app/services/images/IAssetProvider.h"
#include "foundation/assets/IAssetMgr.h"

namespace Plumvine::Services
{

// Assets of the downloaded content by a key. Those that leave the cache go back to the asset manager, as all do when the provider is
// disposed or dropped.
template<class TKey, class T>
class AssetResourceProvider : public IAssetProvider<TKey, T>
{
public:
    AssetResourceProvider(Ref<AssetManagement::IAssetMgr> assetMgr, int cacheCapacity)
        : m_resourceProvider(Make<AssetsByPath<T>>([assetMgr](std::string path, CancellationToken token)
              { return assetMgr->LoadAssetAsync<T>(std::move(path), std::move(token)); },
              [assetMgr](std::string const& path, auto const&)
              {
                  if (assetMgr)
                      assetMgr->Unload(path);
              },
              CachePolicy{cacheCapacity}))
    {
    }

    Task<std::shared_ptr<T>> Fetch(TKey key, CancellationToken token = {}) override
    {
        return FetchFromCache<T>(m_resourceProvider, GetAssetPath(key), std::move(token));
    }

    void Dispose() { m_resourceProvider->InvalidateAll(); }

protected:
    // Empty for a key without an asset.
    virtual std::string GetAssetPath(TKey const&) const = 0;

private:
    Owned<AssetsByPath<T>> m_resourceProvider;
};

template<class TKey>
using AssetImageProvider = AssetResourceProvider<TKey, Texture>;

}
