#pragma once

#include "core/List.h"
#include "engine/objects/Signal.h"
#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

#include <cstdint>
#include <optional>

namespace Plumvine::Workshop
{

struct CharacterSelectionPopupParameter
{
    int64_t NovelId = 0; // 0 offers the shared characters.
    // Called after the popup has closed: with the ids in the order in which they were ticked, or without a list when it was cancelled.
    Callback<std::optional<List<int64_t>>> OnSelectedCharacters;
};

UI_VIEW(CharacterSelectionPopup, CharacterSelectionPopupParameter, Const::UI::Path::CHARACTER_SELECTION_POPUP_PATH);

}
