#pragma once

#include "app/services/images/FetchFromCache.h"
#include "app/services/images/IAssetProvider.h"

namespace Plumvine::Services
{

// The pictures that the user has picked on the device, by their paths.
class FileImageProvider final : public IImageProvider<std::string>
{
public:
    explicit FileImageProvider(int cacheCapacity);

    Task<std::shared_ptr<Texture>> Fetch(std::string path, CancellationToken = {}) override;

private:
    Owned<AssetsByPath<Texture>> m_resourceProvider;
};

}
