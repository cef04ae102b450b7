#pragma once

#include "core/Namespaces.h"
#include "engine/reactive/ReactiveProperty.h"
#include "foundation/settings/UIPath.h"
#include "screens/reading/backlog/ViewerLogModel.h"
#include "ui/UIParameter.h"

#include <vector>

namespace Plumvine::Screens
{

struct ViewerLogPopupParameter
{
    std::vector<ViewerLogModel> EpisodeScripts; // The oldest first.
    ReadOnlyProperty<ViewerLogModel> UpdateLog = ReactiveProperty<ViewerLogModel>(); // The lines that play while the log is open.
};

UI_VIEW(ViewerLogPopup, ViewerLogPopupParameter, Const::UI::Path::VIEWER_LOG_POPUP_PATH);

}
