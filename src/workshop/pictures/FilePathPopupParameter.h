#pragma once

#include "engine/platform/FileDialog.h"
#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

// The popup answers with a std::optional<Path>.
UI_VIEW(FilePathPopup, FileDialog::Request, "Popup/FilePathPopup");

}
