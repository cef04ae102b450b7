#pragma once

#include "foundation/enums/EpisodeEnums.h"
#include "foundation/tables/TableBase.h"

#include <string>

namespace Plumvine
{

struct BGEffectTableRowData : TableRowData<int>
{
    FXType type = FXType::NONE;
    std::string path;
    std::string localKey;

    TRELLIS_DESCRIBE_DERIVED(BGEffectTableRowData, TableRowData<int>, type, path, localKey)
};

class BGEffectTable : public TableBase<int, BGEffectTableRowData>
{
};

}
