#pragma once

#include "engine/objects/Component.h"
#include "player/stage/ICharacter.h"

#include <optional>
#include <span>

namespace Trellis
{
struct SkeletonData;
}

namespace Plumvine::Spine
{
class CorvelleSkeletonAnimation;
}

namespace Plumvine::Episode
{

template<class>
class MultipleResourceLoader;

// The stage's character that is put together from parts. Its metadata is a SpineCharacterMetadata. Before the set-up and after the
// teardown, changes do nothing.
class SpineCharacter final : public Component, public ICharacter, public IVisualCharacterFeature
{
public:
    void Teardown() override;
    bool LacksAsset() const override { return m_lacksAsset; }

    bool IsVisible() const override { return m_isVisible; }
    Vec3 Position() const override;
    Vec3 Scale() const override { return m_scale; }
    // The figure's own colour, which a tint lies over and does not change.
    Color TintColor() const override { return Color::White(); }
    float PositionYOffset() const override { return m_positionYOffset; }

    Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) override;
    Task<> ChangePositionAsync(Vec3 targetPosition, Vec3 setPosition, CancellationToken) override;
    Task<> ChangeScaleAsync(Vec3 scale, CancellationToken) override;
    // Of the requests of one frame the last one counts, after the frame's updates. With a cancelled token it counts at once.
    Task<> ChangeTintColorAsync(Color, CancellationToken) override;
    Task<> ChangeAnimationAsync(std::string enter, std::string loop, std::string exit, int trackId, CancellationToken) override;

private:
    Task<> OnSetupAsync(Ref<Engine>) override;
    void OnDestroyed() override { Teardown(); }

    void Build(std::span<std::shared_ptr<SkeletonData> const> assets, float rootHeight);
    void ApplyRequestedTint();

    Owned<MultipleResourceLoader<SkeletonData>> m_resourceLoader;
    Ref<Spine::CorvelleSkeletonAnimation> m_skeletonAnimation; // Empty while the character is not set up.
    float m_spineCharacterScaleRatio = 1;
    float m_positionYOffset = 0;
    Vec3 m_scale{1, 1, 1};
    std::optional<Vec3> m_targetPosition;
    Color m_requestedTint = Color::White();
    bool m_isVisible = true;
    bool m_lacksAsset = false;
};

}
