#pragma once

#include "foundation/enums/ContentEnums.h"
#include "foundation/tables/SupportedLanguages.h"
#include "foundation/tables/TableBase.h"

#include <string>

namespace Plumvine
{

struct SuggestedTagTableRowData : TableRowData<int>
{
    Category category = Category::None; // None suits every category.
    std::string ko;

    // Tags exist in Korean alone.
    std::string GetString(eSupportedLanguages language) const { return language == eSupportedLanguages::Korean ? ko : std::string(); }

    TRELLIS_DESCRIBE_DERIVED(SuggestedTagTableRowData, TableRowData<int>, category, ko)
};

class SuggestedTagTable : public TableBase<int, SuggestedTagTableRowData>
{
public:
    // The tags that suit the category, or all for None, in an order that holds for the whole run. A capacity of 0 sets no limit.
    Rows GetShuffledList(Category filter, int capacity = 0) const;

private:
    void OnLoaded() override;

    Rows m_shuffledList;
};

}
