/*
 * Dims a picture background through its tint and gives it the material of an effect.
 */
#include "player/stage/SpriteBackground.h"

#include "player/stage/BGEffect.h"

namespace Plumvine::Episode
{

Task<> SpriteBackground::SetDimmedColor(float value)
{
    // Replaces the former tint, so repeated calls don't compound.
    SetColour({value, value, value, 1});
    return Task<>::Completed();
}

Task<> SpriteBackground::SetEffectAsync(Ref<IBGEffect> effect, CancellationToken)
{
    SetMaterial(effect ? effect->GetMaterial() : nullptr);
    return Task<>::Completed();
}

}
