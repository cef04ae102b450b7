#pragma once

#include "foundation/enums/CharacterEnums.h"

namespace Plumvine::Workshop
{

// Equip lists what is worn, Preset whole outfits and BodySkin the skin colours; all others list the parts of a type.
TRELLIS_ENUM(CharacterPartCategory, int, None, Equip, Preset, Head, HeadSkin, HeadBeard, Eyebrow, Eye, Nose, Mouth, Hair, Body, BodySkin,
    BodyAcc, Top, Bottom, OnePiece, Outer, Hat, FaceAcc_U, FaceAcc_L, Ear, Necklace_C, Necklace_P, Muffler, Brooch, Gloves, Back, HandAcc);

enum class CharacterPartCategoryGroup
{
    None = -1,
    Equip,
    Preset,
    Head,
    Body,
    Cloth,
    Accessory,
};

// Both kinds of necklace fall into Necklace_C.
CharacterPartCategory ToCharacterPartCategory(PartsType);
PartsType ToPartsType(CharacterPartCategory);

}
