#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

// The screen answers with the background's id, an int.
struct EpisodeScriptBgSelectParameter
{
    int CurrentBackgroundId = 0;
};

UI_VIEW(EpisodeScriptBGSelectScreen, EpisodeScriptBgSelectParameter, Const::UI::Path::WORKSHOP_EPISODE_BG_SCRIPT_SELECT_SCREEN_PATH);

}
