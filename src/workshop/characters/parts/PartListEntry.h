#pragma once

#include "workshop/characters/parts/CharacterPartItemModel.h"

#include <variant>

namespace Plumvine::Workshop
{

// A part in the list of what is worn, which leads to its category.
struct CharacterPartItemModel_Equip
{
    CharacterPartItemModel Part;
};

// A whole outfit.
struct CharacterPartItemModel_Preset
{
    int PartIndex = 0; // Its place among the presets of both genders.
    CharacterGenderType GenderType = CharacterGenderType::None;
    List<Shared<CharacterPartModel>> PartList;

    bool ComparePartList(List<CharacterPartItemModel> const& worn) const { return LookAlike(ToPartItems(PartList), worn); }
};

// Takes off what is worn in a category that may be empty.
struct CharacterPartItemModel_UnEquip
{
    CharacterPartCategory SelectedCategory = CharacterPartCategory::None;
};

// What a cell of the part grid stands for.
using PartListEntry
    = std::variant<CharacterPartItemModel, CharacterPartItemModel_Equip, CharacterPartItemModel_Preset, CharacterPartItemModel_UnEquip>;

}
