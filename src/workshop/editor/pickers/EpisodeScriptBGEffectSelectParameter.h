#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

// The screen answers with the effect's id, an int.
struct EpisodeScriptBGEffectSelectParameter
{
    int CurrentEffectId = 0;
    int CurrentBackgroundId = 0;
};

UI_VIEW(EpisodeScriptBGEffectSelectScreen, EpisodeScriptBGEffectSelectParameter,
    Const::UI::Path::WORKSHOP_EPISODE_BG_EFFECT_SCRIPT_SELECT_SCREEN_PATH);

}
