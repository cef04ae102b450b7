/*
 * Declares a character that is its own renderer, so its tint and scale live in the sprite's colour
 * and the node. Visibility and the target position are stored apart, because the target may differ
 * from where the layout put the node. The loader is held from set-up until teardown or
 * destruction.
 */
#pragma once

#include "engine/drawing/SpriteRenderer.h"
#include "player/stage/ICharacter.h"

#include <optional>

namespace Plumvine::Episode
{

template<class>
class SingleResourceLoader;

// A character that is one picture.
class SpriteCharacter final : public SpriteRenderer, public ICharacter, public IVisualCharacterFeature
{
public:
    void Teardown() override { m_loader.Reset(); }
    bool LacksAsset() const override { return !GetSprite(); }

    bool IsVisible() const override { return m_isVisible; }
    Vec3 Position() const override;
    Vec3 Scale() const override;
    // Has alpha 0 while the character is hidden.
    Color TintColor() const override { return Colour(); }
    float PositionYOffset() const override { return 0; }

    Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) override;
    Task<> ChangePositionAsync(Vec3 targetPosition, Vec3 setPosition, CancellationToken) override;
    Task<> ChangeScaleAsync(Vec3 scale, CancellationToken) override;
    Task<> ChangeTintColorAsync(Color, CancellationToken) override;
    // One picture has no motions or faces to play, so the request is accepted and changes nothing.
    Task<> ChangeAnimationAsync(std::string, std::string, std::string, int, CancellationToken) override { return Task<>::Completed(); }

private:
    Task<> OnSetupAsync(Ref<Engine>) override;
    // After a teardown by the manager this is a second call, so Teardown must bear repeating.
    void OnDestroyed() override { Teardown(); }

    Owned<SingleResourceLoader<Sprite>> m_loader;
    bool m_isVisible = false;
    std::optional<Vec3> m_targetPosition;
};

}
