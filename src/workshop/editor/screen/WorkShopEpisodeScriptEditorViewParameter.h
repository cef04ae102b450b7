#pragma once

#include "foundation/settings/UIPath.h"
#include "models/scripts/LocalEpisodeModel.h"
#include "models/workshop/WorkshopEpisodeModel.h"
#include "ui/UIParameter.h"

#include <optional>
#include <string>

namespace Plumvine::Workshop
{

// LoadScriptEditorParameter makes this for an episode that exists already.
struct WorkShopEpisodeScriptEditorViewParameter
{
    std::string NovelTitle;
    WorkshopEpisodeModel Episode;
    int64_t CursorPosition = 0; // The order id of the line above the cursor.
    List<ManagedEpisodeScriptModel> Scripts; // As the server has them.
    std::optional<LocalEpisodeModel> LocalData;
};

UI_VIEW(WorkShopEpisodeScriptEditorScreen, WorkShopEpisodeScriptEditorViewParameter,
    Const::UI::Path::WORKSHOP_EPISODE_SCRIPT_EDITOR_SCREEN_PATH);

}
