#pragma once

#include "foundation/tables/TableBase.h"

#include <string>

namespace Plumvine
{

struct IllustrationTableRowData : TableRowData<int64_t>
{
    std::string path;

    TRELLIS_DESCRIBE_DERIVED(IllustrationTableRowData, TableRowData<int64_t>, path)
};

class IllustrationTable : public TableBase<int64_t, IllustrationTableRowData>
{
};

}
