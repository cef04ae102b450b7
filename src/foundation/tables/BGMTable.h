#pragma once

#include "foundation/tables/TableBase.h"

#include <string>

namespace Plumvine
{

struct BGMTableRowData : TableRowData<int>
{
    std::string path;
    std::string localKey;

    TRELLIS_DESCRIBE_DERIVED(BGMTableRowData, TableRowData<int>, path, localKey)
};

class BGMTable : public TableBase<int, BGMTableRowData>
{
public:
    // Empty for an unknown id, unless the first row is to stand in for it.
    std::string GetLocalKey(int id, bool insteadDefault) const
    {
        auto const row = insteadDefault && !HasIndex(id) ? FirstOrDefault() : Get(id);
        return row ? row->localKey : std::string();
    }
};

}
