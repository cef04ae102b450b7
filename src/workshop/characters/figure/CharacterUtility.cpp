#include "workshop/characters/figure/CharacterUtility.h"

#include "engine/base/Guards.h"
#include "engine/base/Log.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Frame.h"
#include "workshop/characters/figure/OutfitLoader.h"

namespace Plumvine::Workshop::CharacterUtility
{

namespace
{

constexpr PixelSize portraitSize{256, 256};
constexpr float portraitMargin = 0.5f;

std::optional<std::string> FirstMissingAsset(
    Spine::Outfit const& outfit, std::string const& boneSkeletonDataPath, List<CharacterPartItemModel> const& parts)
{
    if (!outfit.Rig)
        return boneSkeletonDataPath;
    for (size_t index = 0; index < parts.size(); ++index)
    {
        if (!outfit.Parts[index].Asset)
            return parts[index].SkeletonDataPath();
    }
    return std::nullopt;
}

std::shared_ptr<Texture> Portray(Spine::Outfit const& outfit)
{
    using namespace Spine::Const::Animation;

    auto const object = SceneObject::Create("SpineCharacter");
    Finally const destroy([&] { object->Destroy(); });
    object->SetActive(false); // Or the stage camera would see it.
    auto const character = object->Add<Spine::CorvelleSkeletonAnimation>();
    Dress(*character, outfit);
    character->PlayAnimation(ICON_MOTION_NAME, ICON_FACIAL_NAME);
    return GeneratePortraitTexture(*character, {}, portraitMargin);
}

}

Task<std::shared_ptr<Texture>> GeneratePortraitTexture(Ref<AssetManagement::IAssetMgr> assetMgr, std::string boneSkeletonDataPath,
    List<Shared<CharacterPartModel>> parts, CancellationToken token)
{
    auto const loader = Make<OutfitLoader>(assetMgr, CachePolicy::NONE);
    co_return co_await GeneratePortraitTexture(Ref<OutfitLoader>(loader), std::move(boneSkeletonDataPath), std::move(parts), token);
}

Task<std::shared_ptr<Texture>> GeneratePortraitTexture(
    Ref<OutfitLoader> loader, std::string boneSkeletonDataPath, List<Shared<CharacterPartModel>> parts, CancellationToken token)
{
    token.ThrowIfCancelled();
    if (boneSkeletonDataPath.empty())
        co_return nullptr; // Nobody can draw a character of a kind that this version does not know.
    auto const items = ToPartItems(parts);
    if (std::ranges::find(items, PartsType::Head, &CharacterPartItemModel::PartsType) == items.end())
    {
        Log::Error("포트레이트를 생성하려면 Head 파츠 정보를 포함해야 합니다.");
        co_return nullptr;
    }

    auto const outfit = co_await loader->LoadAsync(boneSkeletonDataPath, items, token);
    if (auto const missing = FirstMissingAsset(outfit, boneSkeletonDataPath, items))
    {
        Log::Error("애셋을 로드할 수 없습니다.(경로: {})", *missing);
        co_return nullptr;
    }

    // A series of portraits thus takes no more than one of a frame's time.
    co_await Frame::AfterUpdates(token);
    co_return Portray(outfit);
}

Task<std::shared_ptr<Texture>> OrNone(Task<std::shared_ptr<Texture>> portrait)
{
    try
    {
        co_return co_await portrait;
    }
    catch (std::exception const& error)
    {
        Log::Error("The portrait cannot be drawn: {}", error.what());
    }
    co_return nullptr;
}

std::shared_ptr<Texture> GeneratePortraitTexture(SkeletonAnimation& character, Vec2 offset, float margin)
{
    auto* const skeleton = character.GetSkeleton();
    auto const head = skeleton ? GetHeadBounds(*skeleton) : Rect();
    if (head.IsEmpty())
        return nullptr;

    auto const centre = head.Center() + offset;
    auto const half = (std::max(head.Width, head.Height) + margin) / 2;
    RenderTarget target(portraitSize);
    target.Frame(Rect::FromCorners(centre - Vec2{half, half}, centre + Vec2{half, half}));
    character.Paint(target.Painter());
    return Texture::Create(target.ReadPixels());
}

Rect GetHeadBounds(Skeleton& skeleton)
{
    std::optional<Rect> bounds;
    std::vector<Vec2> vertices;
    for (auto const name : Spine::CorvelleSkeletonAnimation::NORMAL_SLOT_DIC(PartsType::Head))
    {
        auto const* const slot = skeleton.FindSlot(name);
        if (!slot)
            continue;
        skeleton.ComputeVertices(*slot, vertices);
        std::erase(vertices, Vec2());
        for (auto const vertex : vertices)
        {
            auto const point = Rect::FromCorners(vertex, vertex);
            bounds = bounds.value_or(point).Union(point);
        }
    }
    return bounds.value_or(Rect());
}

}
