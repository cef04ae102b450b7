#include "foundation/assets/IAssetMgrExtensions.h"

#include "core/extensions/SceneNodeExtensions.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/TextAsset.h"
#include "foundation/assets/AssetScope.h"
#include "foundation/assets/AsyncAssetSetter.h"
#include "foundation/assets/DestroyEventListener.h"

namespace Corvelle::AssetManagement::IAssetMgrExtensions
{

namespace
{

// The reference of the loaded template goes to the clone, or back to the manager when there is none in the end.
Ref<SceneObject> Clone(ObjectTemplate const* loaded, Ref<IAssetMgr> const& assetMgr, std::string const& id, Ref<SceneObject> const& parent,
    bool worldPositionStays)
{
    if (!loaded)
        return nullptr;
    AssetReference reference(assetMgr, id);
    auto const clone = loaded->Instantiate(worldPositionStays ? nullptr : parent.Get());
    if (clone && worldPositionStays)
        clone->SetParentKeepingWorldPose(parent.Get());
    if (clone)
        clone->GetOrAdd<DestroyEventListener>()->Register(std::move(reference));
    return clone;
}

Ref<SceneObject> Place(Ref<SceneObject> clone, Vec3 position, float rotation)
{
    if (!clone)
        return nullptr;
    SetEulerAnglesZ(*clone, rotation);
    clone->SetWorldPosition(position);
    return clone;
}

template<class Setter>
Task<bool> SetAsync(Ref<IAssetMgr> assetMgr, Ref<Component> const& element, std::string id, CancellationToken token)
{
    if (!assetMgr || !element)
        return Task<bool>::Completed(false);
    return element->Node().GetOrAdd<Setter>()->SetAssetAsync(std::move(assetMgr), std::move(id), std::move(token));
}

}

Ref<SceneObject> Instantiate(Ref<IAssetMgr> assetMgr, std::string const& id, Ref<SceneObject> parent, bool worldPositionStays)
{
    return Clone(assetMgr->LoadAsset<ObjectTemplate>(id).get(), assetMgr, id, parent, worldPositionStays);
}

Task<Ref<SceneObject>> InstantiateAsync(
    Ref<IAssetMgr> assetMgr, std::string id, Ref<SceneObject> parent, bool worldPositionStays, CancellationToken token)
{
    // The clone of a parent that has gone meanwhile would be left as a root that nobody destroys.
    if (parent)
        token = CancellationToken::Linked(token, parent->DestroyToken());
    auto const loaded = co_await assetMgr->LoadAssetAsync<ObjectTemplate>(id, token);
    co_return Clone(loaded.get(), assetMgr, id, parent, worldPositionStays);
}

Ref<SceneObject> Instantiate(Ref<IAssetMgr> assetMgr, std::string const& id, Vec3 position, float rotation, Ref<SceneObject> parent)
{
    return Place(Instantiate(std::move(assetMgr), id, std::move(parent)), position, rotation);
}

Task<Ref<SceneObject>> InstantiateAsync(
    Ref<IAssetMgr> assetMgr, std::string id, Vec3 position, float rotation, Ref<SceneObject> parent, CancellationToken token)
{
    co_return Place(co_await InstantiateAsync(std::move(assetMgr), std::move(id), std::move(parent), false, token), position, rotation);
}

Task<Optional<std::string>> GetTextAsync(Ref<IAssetMgr> assetMgr, std::string id, CancellationToken token)
{
    auto const bytes = co_await GetBytesAsync(std::move(assetMgr), std::move(id), token);
    if (!bytes)
        co_return std::nullopt;
    co_return std::string(AsText(*bytes));
}

Task<Optional<Bytes>> GetBytesAsync(Ref<IAssetMgr> assetMgr, std::string id, CancellationToken token)
{
    if (!assetMgr)
        co_return std::nullopt;
    AssetScope<TextAsset> scope(assetMgr, std::move(id), token);
    auto const asset = co_await scope.Task;
    if (!asset)
        co_return std::nullopt;
    co_return asset->Content;
}

Task<bool> SetSpriteAsync(Ref<IAssetMgr> assetMgr, Ref<Image> image, std::string id, CancellationToken token)
{
    return SetAsync<AsyncSpriteSetter>(std::move(assetMgr), image, std::move(id), std::move(token));
}

Task<bool> SetSpriteMaterialAsync(Ref<IAssetMgr> assetMgr, Ref<Image> image, std::string id, CancellationToken token)
{
    return SetAsync<AsyncSpriteMaterialSetter>(std::move(assetMgr), image, std::move(id), std::move(token));
}

Task<bool> SetTextureAsync(Ref<IAssetMgr> assetMgr, Ref<RawImage> rawImage, std::string id, CancellationToken token)
{
    return SetAsync<AsyncTextureSetter>(std::move(assetMgr), rawImage, std::move(id), std::move(token));
}

Task<bool> SetTextureMaterialAsync(Ref<IAssetMgr> assetMgr, Ref<RawImage> rawImage, std::string id, CancellationToken token)
{
    return SetAsync<AsyncTextureMaterialSetter>(std::move(assetMgr), rawImage, std::move(id), std::move(token));
}

}
