#pragma once

#include "foundation/enums/CharacterEnums.h"
#include "foundation/tables/TableBase.h"

#include <string>
#include <vector>

namespace Plumvine
{

struct SpinePartsTableRowData : TableRowData<int>
{
    std::string name;
    PartsType partsType = PartsType::None;
    BodyType bodyType = BodyType::None;
    std::string path;
    std::vector<std::string> clippingNames;
    std::string thumbnailPath;
    std::string localKey;
    bool isDisableDyeing = false;
    int dyeingVariantPaletteIdx = 0; // The key of a palette whose colours this part adds to those of its type.
    int randomValue = 0;

    bool Fits(CharacterGenderType) const;

    TRELLIS_DESCRIBE_DERIVED(SpinePartsTableRowData, TableRowData<int>, name, partsType, bodyType, path, clippingNames, thumbnailPath,
        localKey, isDisableDyeing, dyeingVariantPaletteIdx, randomValue)
};

class SpinePartsTable : public TableBase<int, SpinePartsTableRowData>
{
public:
    using TableBase::FirstOrDefault;

    // The base rig.
    Row GetBoneRowData(CharacterGenderType, std::string_view version = CurrentVersion) const;

    // Null when no part of the type fits the gender.
    Row FirstOrDefault(CharacterGenderType, PartsType, std::string_view version = CurrentVersion) const;
};

}
