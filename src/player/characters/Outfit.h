#pragma once

#include "player/characters/CorvelleSkeletonAnimation.h"

#include <string>
#include <vector>

namespace Plumvine::Spine
{

// All that a character wears, with its assets loaded.
struct Outfit
{
    struct Part
    {
        PartsType Type = PartsType::None;
        SkeletonAsset Asset; // A part without one is left out.
        Color MainColor = Color::White();
        Color ShadowColor = Color::White();
    };

    SkeletonAsset Rig;
    std::vector<Part> Parts; // The first head gives the skin its colours.
    std::vector<std::string> ClippingNames;
};

// Sets the rig afresh, which ends the animations, and puts the outfit on.
void Dress(CorvelleSkeletonAnimation&, Outfit const&);

}
