#include "workshop/editor/pickers/ExampleScene.h"

#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BGEffectTable.h"
#include "foundation/tables/BGMTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "screens/reading/viewer/EpisodePlayerUtility.h"

namespace Plumvine::Workshop
{

ExampleScene ExampleScene::On(AppTableMgr const& tables, int backgroundId)
{
    using namespace Screens::EpisodePlayerUtility;
    auto const row = tables.BackgroundTable().FirstOrDefault([&](auto const& each) { return each.index == backgroundId; });
    return {
        .Registries = {
            .Backgrounds = BuildBackgroundRegistry({row}),
            .BGMs = BuildBGMRegistry({std::make_shared<BGMTableRowData>()}),
            .BGEffects = BuildBgEffectRegistry({std::make_shared<BGEffectTableRowData>()}),
        },
        .Background = {.Id = row ? row->index : 0},
    };
}

}
