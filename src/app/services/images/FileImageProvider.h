#pragma once

#include "app/services/images/FetchFromCache.h"
#include "app/services/images/IAssetProvider.h"

namespace Plumvine::Services
{

// The pictures that the user has picked on the device, by their paths. Who is done with one destroys it: that frees its
// megabytes, and the next fetch reads the file again, which may have changed.
class FileImageProvider final : public IImageProvider<std::string>
{
public:
    explicit FileImageProvider(int cacheCapacity);

    Task<std::shared_ptr<Texture>> Fetch(std::string path, CancellationToken = {}) override;

private:
    Owned<AssetsByPath<Texture>> m_resourceProvider;
};

}
