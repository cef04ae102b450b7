#pragma once

#include "foundation/tables/GoogleSheetResponse.h"

namespace Plumvine::Testing
{

// The export of a small table, for ITable::LoadFromAsset: ExportOf({{"index", {"1", "2"}}, {"path", {"a", "b"}}}).
std::string ExportOf(Sheet const&);

}
