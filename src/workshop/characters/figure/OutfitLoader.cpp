#include "workshop/characters/figure/OutfitLoader.h"

namespace Plumvine::Workshop
{

using AssetManagement::IAssetMgr;
using Spine::SkeletonAsset;

namespace
{

Task<SkeletonAsset> LoadSkeletonAsync(Ref<IAssetMgr> assetMgr, std::string assetPath, CancellationToken token)
{
    if (!assetMgr)
        co_return nullptr;
    co_return co_await assetMgr->LoadAssetAsync<SkeletonData>(assetPath, token);
}

}

OutfitLoader::OutfitLoader(Ref<IAssetMgr> assetMgr, CachePolicy policy)
    : m_resourceProvider(Make<ResourceProvider<std::string, SkeletonAsset>>(
          std::bind_front(LoadSkeletonAsync, assetMgr),
          [assetMgr](std::string const& assetPath, SkeletonAsset const&)
          {
              if (assetMgr)
                  assetMgr->Unload(assetPath);
          },
          policy))
{
}

Task<Spine::Outfit> OutfitLoader::LoadAsync(std::string boneAssetPath, List<CharacterPartItemModel> parts, CancellationToken token)
{
    token = CancellationToken::Linked(token, DestroyToken());
    Spine::Outfit outfit{.Rig = co_await LoadAssetAsync(std::move(boneAssetPath), token)};
    if (!outfit.Rig)
        co_return outfit;

    for (auto const& part : parts)
    {
        SkeletonAsset asset;
        if (part.PartIndex() >= 1)
            asset = co_await LoadAssetAsync(part.SkeletonDataPath(), token);
        if (asset)
            outfit.ClippingNames.insert(outfit.ClippingNames.end(), part.ClippingNames().begin(), part.ClippingNames().end());
        auto const color = part.SelectedDyeingColor().Source;
        outfit.Parts.push_back({part.PartsType(), std::move(asset), color.Main, color.Shadow});
    }
    co_return outfit;
}

Task<SkeletonAsset> OutfitLoader::LoadAssetAsync(std::string assetPath, CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const asset = co_await m_resourceProvider->Get(std::move(assetPath));
    token.ThrowIfCancelled();
    co_return asset.value_or(nullptr);
}

}
