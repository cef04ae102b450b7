#include "workshop/editor/pickers/ExampleScene.h"

#include "foundation/tables/BGEffectTable.h"
#include "foundation/tables/BGMTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "screens/reading/viewer/EpisodePlayerUtility.h"

namespace Plumvine::Workshop
{

ExampleScene ExampleScene::On(BackgroundTable::Row const& row)
{
    using namespace Screens::EpisodePlayerUtility;
    return {
        .Registries = {
            .BackgroundRegistry = BuildBackgroundRegistry({row}),
            .BGMRegistry = BuildBGMRegistry({std::make_shared<BGMTableRowData>()}),
            .BGEffectRegistry = BuildBgEffectRegistry({std::make_shared<BGEffectTableRowData>()}),
        },
        .Background = {.Id = row ? row->index : 0},
    };
}

}
