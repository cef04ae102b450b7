/*
 * Loads an asset through the asset manager and pairs it with a reference made of that manager and
 * the path; a null asset gives an empty resource without such a reference.
 */
#include "player/loading/ResourceProvider.h"

namespace Plumvine::Episode
{

ResourceProvider::ResourceProvider(Ref<AssetManagement::IAssetMgr> assetMgr)
    : m_assetMgr(std::move(assetMgr))
{
}

Task<Resource> ResourceProvider::LoadAsync(std::string path, AssetManagement::AssetType type)
{
    auto asset = co_await m_assetMgr->LoadUntypedAsync(path, type, {}, DestroyToken());
    if (!asset)
        co_return {};
    co_return {std::move(asset), {m_assetMgr, std::move(path)}};
}

}
