#include "foundation/tables/SpinePartsTable.h"

namespace Plumvine
{

namespace
{

constexpr int FemaleRigIndex = 1;
constexpr int MaleRigIndex = 2;

}

bool SpinePartsTableRowData::Fits(CharacterGenderType gender) const
{
    switch (bodyType)
    {
    case BodyType::None: return true;
    case BodyType::MBody: return gender == CharacterGenderType::Male;
    case BodyType::FBody: return gender == CharacterGenderType::Female;
    case BodyType::Unknown: break;
    }
    return false;
}

SpinePartsTable::Row SpinePartsTable::GetBoneRowData(CharacterGenderType gender, std::string_view version) const
{
    switch (gender)
    {
    case CharacterGenderType::Male: return Get(MaleRigIndex, version);
    case CharacterGenderType::Female: return Get(FemaleRigIndex, version);
    default: return nullptr;
    }
}

SpinePartsTable::Row SpinePartsTable::FirstOrDefault(CharacterGenderType gender, PartsType type, std::string_view version) const
{
    return FirstWhere([&](auto const& row) { return row.partsType == type && row.Fits(gender); }, version);
}

}
