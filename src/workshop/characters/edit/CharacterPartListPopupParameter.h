#pragma once

#include "core/List.h"
#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

struct CharacterPartListPopupParameter
{
    List<int> PartIndexes;
};

UI_VIEW(CharacterPartListPopup, CharacterPartListPopupParameter, Const::UI::Path::CHARACTER_PART_LIST_POPUP_PATH);

}
