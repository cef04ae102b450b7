#pragma once

#include "core/List.h"
#include "foundation/enums/ContentEnums.h"
#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

#include <string>

namespace Plumvine::Workshop
{

struct NovelEditorSubParameter
{
    Plumvine::Category Category = Category::None;
    List<std::string> Hashtags;
};

// Whenever they are left, these answer with a Category and with a List<std::string>.
UI_VIEW(NovelCategorySelectScreen, NovelEditorSubParameter, Const::UI::Path::WORKSHOP_NOVEL_GENRE_SELECT_SCREEN_PATH);
UI_VIEW(NovelHashtagEditorScreen, NovelEditorSubParameter, Const::UI::Path::WORKSHOP_NOVEL_HASHTAG_EDITOR_SCREEN_PATH);

}
