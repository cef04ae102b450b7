#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

// The screen answers with the music's id, an int.
struct EpisodeScriptBGMSelectParameter
{
    int CurrentBGMId = 0;
};

UI_VIEW(EpisodeScriptBGMSelectScreen, EpisodeScriptBGMSelectParameter, Const::UI::Path::WORKSHOP_EPISODE_BGM_SELECT_SCREEN_PATH);

}
