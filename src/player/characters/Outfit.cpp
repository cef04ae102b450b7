/*
 * Puts on a loaded outfit in one pass.
 */
#include "player/characters/Outfit.h"

#include <algorithm>

namespace Plumvine::Spine
{

void Dress(CorvelleSkeletonAnimation& character, Outfit const& outfit)
{
    character.SetBone(outfit.Rig);
    // The first head counts even if its asset is null: it still dyes the skin, though the loop
    // below leaves it out.
    if (auto const head = std::ranges::find(outfit.Parts, PartsType::Head, &Outfit::Part::Type); head != outfit.Parts.end())
        character.SetSkinColor(head->MainColor, head->ShadowColor);
    for (auto const& part : outfit.Parts)
    {
        if (part.Asset)
            character.Equip(part.Type, part.Asset, part.MainColor, part.ShadowColor);
    }
    for (auto const& name : outfit.ClippingNames)
    {
        // An empty name would switch off the outlines set before it.
        if (!name.empty())
            character.SetClipping(name);
    }
}

}
