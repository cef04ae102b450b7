#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"
#include "workshop/editor/pickers/EpisodeScriptSelectScreenParameter.h"

namespace Plumvine::Workshop
{

struct EpisodeScriptBGEffectSelectParameter : EpisodeScriptSelectScreenParameter
{
    int CurrentEffectId = 0;
    int CurrentBackgroundId = 0;
};

UI_VIEW(EpisodeScriptBGEffectSelectScreen, EpisodeScriptBGEffectSelectParameter,
    Const::UI::Path::WORKSHOP_EPISODE_BG_EFFECT_SCRIPT_SELECT_SCREEN_PATH);

}
