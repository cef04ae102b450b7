/*
 * Combines the plain stage with the printers and title covers that the app ships, and tells
 * whether an object on such a stage is visible.
 */
#include "tests/player/support/ShippedLooks.h"

#include "engine/drawing/Graphic.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "foundation/tables/EpisodeTitleTable.h"
#include "player/printers/TextPrinter.h"
#include "player/titles/TitleCover.h"
#include "tests/foundation/support/ShippedData.h"
#include "tests/player/support/PlainStage.h"

namespace Plumvine::Testing
{

using namespace Episode;

StageRegistries WithShippedLooks()
{
    auto const tables = LoadShippedData().Tables;
    auto all = PlainStage::Registries();
    // Emptied first, since the plain printers use ids that the table may use too. The title covers
    // are simply added, as PlainStage registers none.
    all.TextPrinterRegistry = {};
    for (auto const& row : tables->TextPrinterTable().GetRowDataAll())
    {
        // Rows that are not of the Dialogue type get the narration printer.
        StageClass<ITextPrinter> implementation = ClassOf<NarrationTextPrinter>();
        if (row->textPrinterType == EpisodeTextPrinterType::Dialogue)
            implementation = ClassOf<DialogueTextPrinter>();
        all.TextPrinterRegistry.Add(
            TextPrinterMetadata(row->index, row->templatePath, implementation, SingleResourceRegistry{.Path = row->templatePath}));
    }
    for (auto const& row : tables->EpisodeTitleTable().GetRowDataAll())
        all.TitleCoverRegistry.Add(
            TitleCoverMetadata(row->index, row->templatePath, ClassOf<TitleCover>(), SingleResourceRegistry{.Path = row->templatePath}));
    return all;
}

bool CanBeSeen(SceneObject const& object)
{
    for (auto const* node = &object; node; node = node->Parent())
    {
        if (!node->IsActive() || node->Opacity() == 0)
            return false;
    }
    auto const graphic = object.Find<Graphic>();
    return !graphic || graphic->Colour().A > 0;
}

}
