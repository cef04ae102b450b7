/*
 * Loads picked pictures through a cache that destroys each texture it lets go. As others may
 * destroy a cached texture too, Fetch looks at what it got and loads once more if that is dead.
 */
#include "app/services/images/FileImageProvider.h"

#include "app/services/images/PhotoLibrary.h"

namespace Plumvine::Services
{

FileImageProvider::FileImageProvider(int cacheCapacity)
    : m_resourceProvider(Make<AssetsByPath<Texture>>(
          PhotoLibrary::LoadImageAsync, [](auto const&, auto const& texture) { texture->Destroy(); }, CachePolicy{cacheCapacity}))
{
}

Task<std::shared_ptr<Texture>> FileImageProvider::Fetch(std::string path, CancellationToken token)
{
    // Path and token are copied here, because the second fetch may need them.
    auto const picture = co_await FetchFromCache<Texture>(m_resourceProvider, path, token);
    if (!picture || !picture->IsDestroyed())
        co_return picture;
    m_resourceProvider->Invalidate(path);
    co_return co_await FetchFromCache<Texture>(m_resourceProvider, std::move(path), std::move(token));
}

}
