#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

#include <string>

namespace Plumvine::Workshop
{

// The screen answers with the title card's id, an int.
struct EpisodeTitleSelectScreenParameter
{
    int TitleId = 0;
    std::string NovelTitle;
    std::string EpisodeTitle; // As the card shows it, with the episode's number.
    int FirstBackgroundId = 0;
};

UI_VIEW(EpisodeTitleSelectScreen, EpisodeTitleSelectScreenParameter, Const::UI::Path::WORKSHOP_EPISODE_TITLE_SELECT_SCREEN_PATH);

}
