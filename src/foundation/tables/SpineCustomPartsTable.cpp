#include "foundation/tables/SpineCustomPartsTable.h"

#include <algorithm>

namespace Plumvine
{

auto SpineCustomPartsTable::GetDefaultPartIndexes(CharacterGenderType gender, std::string_view version) const -> std::vector<Part>
{
    std::vector<Part> parts;
    for (auto const& row : GetRowDataAll(version))
    {
        if (row->customType == CharacterCustomType::Default && row->genderType == gender)
            parts.push_back({row->partsIdx, row->partsType});
    }
    return parts;
}

std::vector<int> SpineCustomPartsTable::GetCustomPartIndices(int groupIndex, std::string_view version) const
{
    std::vector<int> indices;
    for (auto const& row : GetRowDataAll(version))
    {
        if (row->customType == CharacterCustomType::Default && row->groupIndex == groupIndex)
            indices.push_back(row->partsIdx);
    }
    return indices;
}

auto SpineCustomPartsTable::GetCustomPartIndices(CharacterGenderType gender, std::string_view version) const -> std::vector<Group>
{
    std::vector<Group> groups;
    for (auto const& row : GetRowDataAll(version))
    {
        if (row->customType != CharacterCustomType::Custom || row->genderType != gender)
            continue;
        auto const found = std::ranges::find(groups, row->groupIndex, &Group::GroupIndex);
        auto& group = found != groups.end() ? *found : groups.emplace_back(Group{.GroupIndex = row->groupIndex});
        group.PartIndices.push_back(row->partsIdx);
    }
    return groups;
}

}
