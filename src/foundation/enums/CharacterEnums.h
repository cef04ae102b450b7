#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

namespace Plumvine
{

TRELLIS_ENUM(CharacterGenderType, int, None, Male, Female);

TRELLIS_ENUM(CharacterCustomType, int, None, Default, Custom);

// The bodies that a part fits: with None all, with Unknown none that this version has.
TRELLIS_ENUM(BodyType, int, None, MBody, FBody, Unknown);

TRELLIS_ENUM(GenderType, int, M, F);

TRELLIS_ENUM(PaletteType, int, NONE, DEFAULT, VARIANT, PARTS);

// Blend groups of part slots.
TRELLIS_ENUM(OptimizeGroup, int, None, Normal, Multiply, Screen, HeadSkin_Normal, HeadSkin_Multiply, HeadSkin_Screen);

// Bone is the base rig, on which all other parts sit.
TRELLIS_ENUM(PartsType, int, None, Bone, Head, HeadSkin, HeadBeard, Eyebrow, Eye, Nose, Mouth, Hair, Body, BodyAcc, Top, Bottom, Onepiece,
    Outer, Hat, FaceAcc_U, FaceAcc_L, Ear, Necklace_C, Necklace_P, Muffler, Brooch, Gloves, Back, HandAcc);

}
