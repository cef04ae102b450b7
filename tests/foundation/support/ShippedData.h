#pragma once

#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/LocalizationMgr.h"

namespace Plumvine::Testing
{

struct ShippedData
{
    Ref<AppTableMgr> Tables;
    Ref<LocalizationMgr> Texts;
};

// Reads all tables and texts straight from the project's files, at once, and registers both managers with App until Shutdown.
ShippedData LoadShippedData(eSupportedLanguages = eSupportedLanguages::Korean);

}
