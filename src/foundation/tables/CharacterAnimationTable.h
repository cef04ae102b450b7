#pragma once

#include "foundation/tables/TableBase.h"

#include <string>

namespace Plumvine
{

// An expression and a motion together.
struct CharacterAnimationTableRowData : TableRowData<int64_t>
{
    std::string faceName;
    std::string motionName;
    std::string enterFaceName;
    std::string loopFaceName;
    std::string exitFaceName;
    std::string enterMotionName;
    std::string loopMotionName;
    std::string exitMotionName;

    TRELLIS_DESCRIBE_DERIVED(CharacterAnimationTableRowData, TableRowData<int64_t>, faceName, motionName, enterFaceName, loopFaceName,
        exitFaceName, enterMotionName, loopMotionName, exitMotionName)
};

class CharacterAnimationTable : public TableBase<int64_t, CharacterAnimationTableRowData>
{
};

}
