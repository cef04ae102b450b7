#pragma once

#include "engine/base/Color.h"
#include "foundation/enums/CharacterEnums.h"
#include "foundation/tables/TableBase.h"

#include <string>
#include <vector>

namespace Plumvine
{

struct PaletteTableRowData : TableRowData<int>
{
    PartsType partsType = PartsType::None;
    PaletteType paletteType = PaletteType::NONE;
    std::vector<std::string> mainColorList; // Hexadecimal digits without "#".
    std::vector<std::string> shadowColorList;

    // Paired by position. A text that doesn't parse keeps its place as white.
    std::vector<Color> MainColorList;
    std::vector<Color> ShadowColorList;

    void OnLoaded() override;

    TRELLIS_DESCRIBE_DERIVED(PaletteTableRowData, TableRowData<int>, partsType, paletteType, mainColorList, shadowColorList)
};

class PaletteTable : public TableBase<int, PaletteTableRowData>
{
};

}
