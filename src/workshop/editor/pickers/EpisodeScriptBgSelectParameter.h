#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"
#include "workshop/editor/pickers/EpisodeScriptSelectScreenParameter.h"

namespace Plumvine::Workshop
{

struct EpisodeScriptBgSelectParameter : EpisodeScriptSelectScreenParameter
{
    int CurrentBackgroundId = 0;
};

UI_VIEW(EpisodeScriptBGSelectScreen, EpisodeScriptBgSelectParameter, Const::UI::Path::WORKSHOP_EPISODE_BG_SCRIPT_SELECT_SCREEN_PATH);

}
