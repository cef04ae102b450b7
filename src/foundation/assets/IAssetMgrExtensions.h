#pragma once

#include "core/Optional.h"
#include "engine/base/Geometry.h"
#include "foundation/assets/IAssetMgr.h"

namespace Trellis
{
class Image;
class RawImage;
class SceneObject;
}

// Loads that hand their reference to whatever uses the asset, so that the caller has nothing to unload.
namespace Corvelle::AssetManagement::IAssetMgrExtensions
{

// A new object from an ObjectTemplate, which holds the template until it is destroyed. Empty when the id gives no template.
Ref<SceneObject> Instantiate(Ref<IAssetMgr>, std::string const& id, Ref<SceneObject> parent, bool worldPositionStays = false);
Task<Ref<SceneObject>> InstantiateAsync(
    Ref<IAssetMgr>, std::string id, Ref<SceneObject> parent, bool worldPositionStays, CancellationToken);

// The same at a position in the world, turned by so many degrees.
Ref<SceneObject> Instantiate(Ref<IAssetMgr>, std::string const& id, Vec3 position, float rotation, Ref<SceneObject> parent);
Task<Ref<SceneObject>> InstantiateAsync(
    Ref<IAssetMgr>, std::string id, Vec3 position, float rotation, Ref<SceneObject> parent, CancellationToken);

// Nothing without a manager or an asset.
Task<Optional<std::string>> GetTextAsync(Ref<IAssetMgr>, std::string id, CancellationToken = {});
Task<Optional<Bytes>> GetBytesAsync(Ref<IAssetMgr>, std::string id, CancellationToken = {});

// The element holds the asset until it is given another or is destroyed; the latest request wins. False without a manager, an element
// or an asset.
Task<bool> SetSpriteAsync(Ref<IAssetMgr>, Ref<Image>, std::string id, CancellationToken = {});
Task<bool> SetSpriteMaterialAsync(Ref<IAssetMgr>, Ref<Image>, std::string id, CancellationToken = {});
Task<bool> SetTextureAsync(Ref<IAssetMgr>, Ref<RawImage>, std::string id, CancellationToken = {});
Task<bool> SetTextureMaterialAsync(Ref<IAssetMgr>, Ref<RawImage>, std::string id, CancellationToken = {});

}
