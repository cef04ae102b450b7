#pragma once

#include "foundation/tables/TableBase.h"

#include <string>

namespace Plumvine
{

struct EpisodeTitleTableRowData : TableRowData<int>
{
    std::string templatePath;
    std::string thumbnailPath;

    TRELLIS_DESCRIBE_DERIVED(EpisodeTitleTableRowData, TableRowData<int>, templatePath, thumbnailPath)
};

class EpisodeTitleTable : public TableBase<int, EpisodeTitleTableRowData>
{
public:
    static constexpr int DEFAULT_INDEX = 1;
};

}
