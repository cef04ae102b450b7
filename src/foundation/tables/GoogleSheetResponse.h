#pragma once

#include "core/Namespaces.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvelle
{

struct SheetColumn
{
    std::string Header; // "name : type"
    std::vector<std::string> Cells;

    std::string Name() const;
};

using Sheet = std::vector<SheetColumn>;

// One table as it is exported, column by column.
struct GoogleSheetResponse
{
    std::optional<Sheet> jsonObject;
    std::string spreadSheetName;
    std::optional<std::string> indexName;

    // Nothing for the JSON value null. Throws JsonError for a text that is no export.
    static std::optional<GoogleSheetResponse> Parse(std::string_view);
};

}
