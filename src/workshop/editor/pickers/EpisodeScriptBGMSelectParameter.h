#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"
#include "workshop/editor/pickers/EpisodeScriptSelectScreenParameter.h"

namespace Plumvine::Workshop
{

struct EpisodeScriptBGMSelectParameter : EpisodeScriptSelectScreenParameter
{
    int CurrentBGMId = 0;
};

UI_VIEW(EpisodeScriptBGMSelectScreen, EpisodeScriptBGMSelectParameter, Const::UI::Path::WORKSHOP_EPISODE_BGM_SELECT_SCREEN_PATH);

}
