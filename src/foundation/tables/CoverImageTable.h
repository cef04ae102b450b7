#pragma once

#include "foundation/tables/TableBase.h"

#include <string>

namespace Plumvine
{

struct CoverImageTableRowData : TableRowData<int>
{
    std::string path;
    bool selectable = true; // Offered in the cover picker.

    TRELLIS_DESCRIBE_DERIVED(CoverImageTableRowData, TableRowData<int>, path, selectable)
};

class CoverImageTable : public TableBase<int, CoverImageTableRowData>
{
};

}
