#pragma once

#include "engine/objects/Signal.h"
#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"
#include "workshop/characters/edit/CharacterFullName.h"

namespace Plumvine::Workshop
{

struct CharacterNameInputPopupParameter
{
    CharacterFullName Current;
    Callback<CharacterFullName> OnChanged; // Gets Current back when the popup is cancelled.
};

UI_VIEW(CharacterNameInputPopup, CharacterNameInputPopupParameter, Const::UI::Path::CHARACTER_NAME_INPUT_POPUP_PATH);

}
