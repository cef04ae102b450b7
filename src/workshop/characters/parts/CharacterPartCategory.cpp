/*
 * Holds the fixed table of what the part editor offers and answers lookups by group, by category
 * and by text key. GroupOf goes from a group to its row and GroupHolding from a category back to
 * its group; the tab bar needs both directions. The conversions between CharacterPartCategory and
 * PartsType match enumerators by name, after the pairs whose names differ have been dealt with.
 */
#include "workshop/characters/parts/CharacterPartCategory.h"

#include "engine/base/Ascii.h"

#include <algorithm>

namespace Plumvine::Workshop
{

std::vector<PartCategoryGroup> const& PartCategoryGroups()
{
    using enum CharacterPartCategory;
    using Group = CharacterPartCategoryGroup;
    // The rows must stand in the order of the enumerators, with Equip at 0, because GroupOf uses
    // the enumerator as an index. An empty list marks a group that has no second step.
    static std::vector<PartCategoryGroup> const groups{
        {Group::Equip, {}},
        {Group::Preset, {}},
        {Group::Head, {Head, Hair, Eye, Nose, Mouth, Eyebrow, HeadSkin, HeadBeard}},
        {Group::Body, {Body, BodySkin, BodyAcc}},
        {Group::Cloth, {Top, Bottom, OnePiece, Outer}},
        {Group::Accessory, {Hat, Ear, Necklace_C, FaceAcc_U, FaceAcc_L, Brooch}},
    };
    return groups;
}

PartCategoryGroup const& GroupOf(CharacterPartCategoryGroup group)
{
    // None is -1 and turns into a huge index, for which at() throws std::out_of_range.
    return PartCategoryGroups().at(static_cast<size_t>(group));
}

CharacterPartCategoryGroup GroupHolding(CharacterPartCategory category)
{
    for (auto const& group : PartCategoryGroups())
    {
        if (std::ranges::count(group.Categories, category) > 0)
            return group.Group;
    }
    // Muffler and Gloves, for example, stand in no row and end here.
    return CharacterPartCategoryGroup::None;
}

std::string CATEGORY_NAME_BY_GROUP(CharacterPartCategoryGroup group)
{
    using enum CharacterPartCategoryGroup;
    switch (group)
    {
    case Equip: return "CUSTOMIZING_TEXT_WEAR";
    case Preset: return "CUSTOMIZING_TEXT_PRESET";
    case Head: return "CUSTOMIZING_TEXT_HAIR";
    case Body: return "CUSTOMIZING_TEXT_BODY";
    case Cloth: return "CUSTOMIZING_TEXT_CLOTHES";
    case Accessory: return "CUSTOMIZING_TEXT_ACCESSORY";
    default: return "";
    }
}

std::string NameKeyOf(CharacterPartCategory category)
{
    switch (category)
    {
    case CharacterPartCategory::Equip: return CATEGORY_NAME_BY_GROUP(CharacterPartCategoryGroup::Equip);
    case CharacterPartCategory::Preset: return CATEGORY_NAME_BY_GROUP(CharacterPartCategoryGroup::Preset);
    // FaceAcc_U ends in FACEACC_U, so renaming an enumerator changes its text key too.
    default: return "CUSTOMIZING_ENUM_CHARACTER_PART_CATEGORY_" + ToUpper(EnumName(category));
    }
}

// The two enumerations spell the one-piece differently, and everything else alike.

CharacterPartCategory PartsTypeExtensions::ToCharacterPartCategory(PartsType type)
{
    switch (type)
    {
    case PartsType::Onepiece: return CharacterPartCategory::OnePiece;
    case PartsType::Necklace_P: return CharacterPartCategory::Necklace_C;
    default: return ParseEnum<CharacterPartCategory>(EnumName(type)).value_or(CharacterPartCategory::None);
    }
}

PartsType CharacterPartCategoryExtensions::ToPartsType(CharacterPartCategory category)
{
    if (category == CharacterPartCategory::OnePiece)
        return PartsType::Onepiece;
    // A name that PartsType does not know gives None, not an error.
    return ParseEnum<PartsType>(EnumName(category)).value_or(PartsType::None);
}

}
