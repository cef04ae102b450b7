#pragma once

#include "core/List.h"
#include "core/Shared.h"
#include "engine/base/Geometry.h"
#include "foundation/assets/IAssetMgr.h"
#include "models/characters/CharacterPartModel.h"

namespace Trellis
{
class Skeleton;
class SkeletonAnimation;
class Texture;
}

namespace Plumvine::Workshop
{
class OutfitLoader;
}

// Portraits: the head of a character on a clear square of 256 pixels. The caller owns the texture.
namespace Plumvine::Workshop::CharacterUtility
{

// Null, with an error in the log, when the parts have no head or an asset does not load. All that was loaded is released at the end.
Task<std::shared_ptr<Texture>> GeneratePortraitTexture(
    Ref<AssetManagement::IAssetMgr>, std::string boneSkeletonDataPath, List<Shared<CharacterPartModel>> parts, CancellationToken);

// The same for a series of portraits, whose common parts are then loaded once.
Task<std::shared_ptr<Texture>> GeneratePortraitTexture(
    Ref<OutfitLoader>, std::string boneSkeletonDataPath, List<Shared<CharacterPartModel>> parts, CancellationToken);

// For callers that can do without the portrait: an error is logged and gives null too. A cancellation passes.
Task<std::shared_ptr<Texture>> OrNone(Task<std::shared_ptr<Texture>> portrait);

// Of the present pose. The margin is in the skeleton's units, half of it on each side.
std::shared_ptr<Texture> GeneratePortraitTexture(SkeletonAnimation&, Vec2 offset, float margin);

// Empty when no head is shown.
Rect GetHeadBounds(Skeleton&);

}
