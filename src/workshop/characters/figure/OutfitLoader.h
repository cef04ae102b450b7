#pragma once

#include "core/ResourceProvider.h"
#include "foundation/assets/IAssetMgr.h"
#include "player/characters/Outfit.h"
#include "workshop/characters/parts/CharacterPartItemModel.h"

namespace Plumvine::Workshop
{

// Loads what characters wear, and holds it for the next outfit until the cache is full or the loader is retired.
class OutfitLoader final : public Object
{
public:
    OutfitLoader(Ref<AssetManagement::IAssetMgr>, CachePolicy);

    // Without a rig the outfit is empty; a part that does not load has no asset. A cancellation lets the running load finish for the cache.
    Task<Spine::Outfit> LoadAsync(std::string boneAssetPath, List<CharacterPartItemModel> parts, CancellationToken);

private:
    Task<Spine::SkeletonAsset> LoadAssetAsync(std::string assetPath, CancellationToken);
    void OnRetired() override { m_resourceProvider.Reset(); }

    Owned<ResourceProvider<std::string, Spine::SkeletonAsset>> m_resourceProvider;
};

}
