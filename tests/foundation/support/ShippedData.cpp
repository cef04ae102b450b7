#include "tests/foundation/support/ShippedData.h"

#include "core/App.h"
#include "engine/storage/Files.h"
#include "engine/storage/Paths.h"

namespace Plumvine::Testing
{

ShippedData LoadShippedData(eSupportedLanguages language)
{
    auto const texts = App::Register(Make<LocalizationMgr>(nullptr));
    texts->SetLanguage(language);
    texts->PreLoadFromAsset(true);

    auto const tables = App::Register(Make<AppTableMgr>(nullptr));
    tables->Preload();
    for (auto const& task : tables->ContentTables())
        task.Table->LoadFromAsset(Files::ReadText(Paths::Content() / "Tables" / task.Version / (task.Name + ".json")));
    return {tables, texts};
}

}
