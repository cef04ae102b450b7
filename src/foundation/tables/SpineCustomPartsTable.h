#pragma once

#include "foundation/enums/CharacterEnums.h"
#include "foundation/tables/TableBase.h"

#include <string>
#include <vector>

namespace Plumvine
{

struct SpineCustomPartsTableRowData : TableRowData<int>
{
    int groupIndex = 0;
    CharacterCustomType customType = CharacterCustomType::None;
    CharacterGenderType genderType = CharacterGenderType::None;
    int partsIdx = 0;
    PartsType partsType = PartsType::None;

    TRELLIS_DESCRIBE_DERIVED(SpineCustomPartsTableRowData, TableRowData<int>, groupIndex, customType, genderType, partsIdx, partsType)
};

// The Default rows of a gender make its default character; the Custom rows, group by group, are the presets of the editor.
class SpineCustomPartsTable : public TableBase<int, SpineCustomPartsTableRowData>
{
public:
    struct Part
    {
        int PartsIdx = 0;
        PartsType Type = PartsType::None;

        bool operator==(Part const&) const = default;
    };

    struct Group
    {
        int GroupIndex = 0;
        std::vector<int> PartIndices;

        bool operator==(Group const&) const = default;
    };

    std::vector<Part> GetDefaultPartIndexes(CharacterGenderType, std::string_view version = CurrentVersion) const;

    // Despite its name, this form gives the Default rows of the group.
    std::vector<int> GetCustomPartIndices(int groupIndex, std::string_view version = CurrentVersion) const;

    // The presets, in the order in which they first appear.
    std::vector<Group> GetCustomPartIndices(CharacterGenderType, std::string_view version = CurrentVersion) const;
};

}
