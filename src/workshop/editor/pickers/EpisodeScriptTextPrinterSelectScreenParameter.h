#pragma once

#include "foundation/enums/EpisodeEnums.h"
#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Workshop
{

// The screen answers with the printer's id, an int64_t.
struct EpisodeScriptTextPrinterSelectScreenParameter
{
    EpisodeTextPrinterType TextPrinterType = EpisodeTextPrinterType::Dialogue;
    int64_t TextPrinterId = 0;
    int CurrentBackgroundId = 0;
};

UI_VIEW(EpisodeScriptTextPrinterSelectScreen, EpisodeScriptTextPrinterSelectScreenParameter,
    Const::UI::Path::WORKSHOP_TEXT_PRINTER_SELECT_SCREEN_PATH);

}
