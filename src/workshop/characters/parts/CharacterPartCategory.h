#pragma once

#include "foundation/enums/CharacterEnums.h"

#include <string>
#include <vector>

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

struct PartCategoryGroup
{
    CharacterPartCategoryGroup Group = CharacterPartCategoryGroup::None;
    std::vector<CharacterPartCategory> Categories;
};

// What the editor offers, in the order shown. Parts of other categories can be worn, but not chosen.
std::vector<PartCategoryGroup> const& PartCategoryGroups();
PartCategoryGroup const& GroupOf(CharacterPartCategoryGroup);
// None for a category that is not offered.
CharacterPartCategoryGroup GroupHolding(CharacterPartCategory);

// Text keys.
std::string CATEGORY_NAME_BY_GROUP(CharacterPartCategoryGroup);
std::string NameKeyOf(CharacterPartCategory);

inline namespace PartsTypeExtensions
{
// Both kinds of necklace fall into Necklace_C.
CharacterPartCategory ToCharacterPartCategory(PartsType);
}

inline namespace CharacterPartCategoryExtensions
{
PartsType ToPartsType(CharacterPartCategory);
}

}
