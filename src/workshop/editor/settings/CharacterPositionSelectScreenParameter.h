#pragma once

#include "foundation/enums/EpisodeEnums.h"
#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

// The screen answers with a CharacterPosition.
struct CharacterPositionSelectScreenParameter
{
    CharacterPosition Position = CharacterPosition::Center;
};

UI_VIEW(
    CharacterPositionSelectScreen, CharacterPositionSelectScreenParameter, Const::UI::Path::WORKSHOP_CHARACTER_POSITION_SELECT_SCREEN_PATH);

}
