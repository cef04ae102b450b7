#include "foundation/tables/TableMgrBase.h"

#include "foundation/tables/TableCell.h"

#include <fmt/format.h>

namespace Corvelle
{

void TableMgrBase::Load(ITable& table, std::string_view source, std::string_view text, bool append)
{
    try
    {
        table.LoadFromAsset(text, CurrentVersion, append);
    }
    catch (std::runtime_error const& error)
    {
        throw TableError(fmt::format("{}: {}", source, error.what()));
    }
}

}
