#include "tests/foundation/support/TableExport.h"

#include "engine/json/Json.h"

namespace Plumvine::Testing
{

std::string ExportOf(Sheet const& sheet)
{
    Json document{{"spreadSheetName", "TB_Test"}, {"indexName", "index"}};
    for (auto const& column : sheet)
        document["jsonObject"][column.Header] = column.Cells;
    return ToText(document);
}

}
