#pragma once

#include "core/Namespaces.h"
#include "foundation/assets/AssetReference.h"
#include "foundation/assets/IAssetMgr.h"

#include <memory>
#include <string>

namespace Plumvine::Episode
{

// A loaded asset, which may be null. Dropping it gives the asset back to its provider.
struct Resource
{
    std::shared_ptr<void> Asset;
    AssetManagement::AssetReference Reference;
};

// Retiring a provider cancels the loads that it has under way.
class IResourceProvider : public Object
{
public:
    virtual Task<Resource> LoadAsync(std::string path, AssetManagement::AssetType) = 0;
};

// Brings the app's own assets.
class ResourceProvider final : public IResourceProvider
{
public:
    explicit ResourceProvider(Ref<AssetManagement::IAssetMgr>);

    Task<Resource> LoadAsync(std::string path, AssetManagement::AssetType) override;

private:
    Ref<AssetManagement::IAssetMgr> m_assetMgr;
};

}
