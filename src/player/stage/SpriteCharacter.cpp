/*
 * Stages a character as one sprite. Set-up waits for the picture; the later changes are applied at
 * once and return completed tasks, so nothing is lost when nobody awaits them. Hiding sets the
 * alpha of the tint to 0 and leaves the component enabled, so visibility and tint must be kept in
 * step.
 */
#include "player/stage/SpriteCharacter.h"

#include "engine/drawing/Sprite.h"
#include "player/loading/ResourceLoader.h"

namespace Plumvine::Episode
{

Task<> SpriteCharacter::OnSetupAsync(Ref<Engine> engine)
{
    SetColour(Colour().WithAlpha(0));
    m_loader = SingleResourceLoader<Sprite>::Create(*engine, Metadata().ResourceRegistry);
    SetSprite(co_await m_loader->LoadAsync());
}

Vec3 SpriteCharacter::Position() const
{
    return m_targetPosition.value_or(Node().LocalPosition());
}

Vec3 SpriteCharacter::Scale() const
{
    return {Node().Scale().X, Node().Scale().Y, 1};
}

Task<> SpriteCharacter::ChangeVisibilityAsync(bool isVisible, CancellationToken)
{
    // Showing a visible character again leaves its alpha alone, so a tint with alpha 0.5 keeps it.
    if (std::exchange(m_isVisible, isVisible) != isVisible)
        SetColour(Colour().WithAlpha(isVisible ? 1 : 0));
    return Task<>::Completed();
}

Task<> SpriteCharacter::ChangePositionAsync(Vec3 targetPosition, Vec3 setPosition, CancellationToken)
{
    m_targetPosition = targetPosition;
    Node().SetLocalPosition(setPosition);
    return Task<>::Completed();
}

Task<> SpriteCharacter::ChangeScaleAsync(Vec3 scale, CancellationToken)
{
    Node().SetScale(scale.XY());
    return Task<>::Completed();
}

Task<> SpriteCharacter::ChangeTintColorAsync(Color colour, CancellationToken)
{
    // A hidden character stores the new tint with alpha 0 and appears in it later, at alpha 1.
    SetColour(m_isVisible ? colour : colour.WithAlpha(0));
    return Task<>::Completed();
}

}
