/*
 * Runs a character made of parts on the stage: it loads the assets, dresses the skeleton and
 * passes the stage's changes on to it. Set-up leaves the character hidden and idle until a change
 * of visibility shows it. The skeleton reference doubles as the sign of being set up; teardown
 * empties it, so whatever resumes after a wait must test it again.
 */
#include "player/characters/SpineCharacter.h"

#include "engine/tasks/Frame.h"
#include "foundation/tables/SpinePartsTable.h"
#include "player/Engine.h"
#include "player/characters/Outfit.h"
#include "player/characters/SpineCharacterMetadata.h"
#include "player/loading/ResourceLoader.h"

namespace Plumvine::Episode
{

namespace
{

Spine::Outfit OutfitOf(SpineCharacterMetadata const& metadata, std::span<std::shared_ptr<SkeletonData> const> assets)
{
    Spine::Outfit outfit{.Rig = assets.back(), .ClippingNames = metadata.ClippingNames};
    // The last asset is the rig, hence the minus one: three rows with four assets give three
    // parts. Assets must not be empty, or the subtraction would wrap around.
    auto const count
        = std::min({metadata.SpinePartsRowData.size(), metadata.MainColors.size(), metadata.ShadowColors.size(), assets.size() - 1});
    for (size_t index = 0; index < count; ++index)
    {
        // A null row is skipped by index, so the later rows keep their own asset and colours.
        if (auto const& row = metadata.SpinePartsRowData[index])
            outfit.Parts.push_back({row->partsType, assets[index], metadata.MainColors[index], metadata.ShadowColors[index]});
    }
    return outfit;
}

}

Task<> SpineCharacter::OnSetupAsync(Ref<Engine> engine)
{
    auto const configuration = engine->GetConfiguration();
    m_spineCharacterScaleRatio = configuration.SpineCharacterScaleRatio;
    m_resourceLoader = MultipleResourceLoader<SkeletonData>::Create(*engine, Metadata().ResourceRegistry);
    m_skeletonAnimation = Node().GetOrAdd<Spine::CorvelleSkeletonAnimation>();

    auto const assets = co_await m_resourceLoader->LoadAsync();
    // A teardown during the load has emptied the reference.
    if (!m_skeletonAnimation)
        co_return;
    m_lacksAsset = assets.empty() || std::ranges::count(assets, nullptr) > 0;
    // The first asset and the rig must be there; a gap between them only costs that part. With
    // {part, null, rig} the character is built, yet LacksAsset is true.
    if (!assets.empty() && assets.front() && assets.back())
        Build(assets, configuration.SpineCharacterYOffset);
    co_await ChangeVisibilityAsync(false, {});
}

void SpineCharacter::Build(std::span<std::shared_ptr<SkeletonData> const> assets, float rootHeight)
{
    Spine::Dress(*m_skeletonAnimation, OutfitOf(dynamic_cast<SpineCharacterMetadata const&>(Metadata()), assets));
    // In the skeleton's own space, so that it does not depend on how far the stage is zoomed while the character loads.
    if (auto const* const head = m_skeletonAnimation->GetSkeleton()->FindBone("head"))
        m_positionYOffset = head->World.Y;
    // The root moves only after the head's height is read, so PositionYOffset does not include
    // rootHeight.
    m_skeletonAnimation->EditSkeleton().Bones().front().Base = {0, rootHeight};
}

void SpineCharacter::Teardown()
{
    // The member is emptied first, so a second call, as from OnDestroyed, finds nothing to take
    // off.
    if (auto const skeleton = std::exchange(m_skeletonAnimation, nullptr))
        skeleton->UnequipAll(true);
    m_resourceLoader.Reset();
}

Vec3 SpineCharacter::Position() const
{
    // After a change of position this is the target, even if the node was set elsewhere: with
    // target x 3 and set x 1 it gives 3.
    return m_targetPosition.value_or(Node().LocalPosition());
}

Task<> SpineCharacter::ChangeVisibilityAsync(bool isVisible, CancellationToken)
{
    if (m_skeletonAnimation)
    {
        m_isVisible = isVisible;
        m_skeletonAnimation->SetVisible(isVisible);
        // A line that follows a fade begins after the frame's updates, and its speaker would show for a frame in an old tint.
        if (isVisible)
            ApplyRequestedTint();
        else
            m_skeletonAnimation->PlayAnimation(Spine::Const::Animation::IDLE_MOTION_NAME, Spine::Const::Animation::IDLE_FACIAL_NAME);
    }
    return Task<>::Completed();
}

Task<> SpineCharacter::ChangePositionAsync(Vec3 targetPosition, Vec3 setPosition, CancellationToken)
{
    if (m_skeletonAnimation)
    {
        m_targetPosition = targetPosition;
        Node().SetLocalPosition(setPosition);
    }
    return Task<>::Completed();
}

Task<> SpineCharacter::ChangeScaleAsync(Vec3 scale, CancellationToken)
{
    if (m_skeletonAnimation)
    {
        // The ratio is already in what Scale returns: a scale of 2 at a ratio of 0.5 reads back as
        // 1.
        m_scale = scale * m_spineCharacterScaleRatio;
        Node().SetScale(m_scale.XY());
    }
    return Task<>::Completed();
}

Task<> SpineCharacter::ChangeTintColorAsync(Color colour, CancellationToken token)
{
    // Stored before the wait, so that when red and blue are asked for in one frame, both waits end
    // by applying blue.
    m_requestedTint = colour;
    if (m_skeletonAnimation && !token.IsCancelled())
        co_await Frame::AfterUpdates();
    ApplyRequestedTint();
}

void SpineCharacter::ApplyRequestedTint()
{
    if (m_skeletonAnimation)
        m_skeletonAnimation->SetTintColor(m_requestedTint);
}

Task<> SpineCharacter::ChangeAnimationAsync(std::string enter, std::string loop, std::string exit, int trackId, CancellationToken)
{
    if (m_skeletonAnimation)
        m_skeletonAnimation->PlayAnimation(enter, loop, exit, trackId);
    return Task<>::Completed();
}

}
