#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"
#include "workshop/novels/covers/SelectableCover.h"

#include <optional>

namespace Plumvine::Workshop
{

// The screen answers with a SelectableCover whenever it is left.
struct CoverImageSelectScreenParameter
{
    std::optional<int64_t> NovelId; // None for a novel that is not created yet.
    SelectableCover SelectedCover;
};

UI_VIEW(CoverImageSelectScreen, CoverImageSelectScreenParameter, Const::UI::Path::WORKSHOP_COVER_IMAGE_SELECT_SCREEN_PATH);

}
