#include "foundation/tables/ITable.h"

#include "engine/base/Log.h"
#include "foundation/tables/TableCell.h"

namespace Corvelle
{

void ITable::LoadFromAsset(std::string_view text, std::string_view version, bool append)
{
    LoadFromJson(AsBytes(text), version, append);
    OnLoaded();
}

void ITable::LoadFromJson(ByteSpan bytes, std::string_view version, bool append)
{
    auto const document = GoogleSheetResponse::Parse(AsText(bytes));
    if (!document)
    {
        Log::Error("Table.LoadFromJson Failed!");
        return;
    }
    if (!document->jsonObject)
        return;
    if (!document->indexName)
        throw TableError("the export has no indexName");

    if (!document->spreadSheetName.empty())
        m_name = document->spreadSheetName;
    LoadFromJson(*document->jsonObject, *document->indexName, version, append);
}

}
