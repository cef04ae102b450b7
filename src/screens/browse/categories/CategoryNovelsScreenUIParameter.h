#pragma once

#include "foundation/enums/ContentEnums.h"
#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct CategoryNovelsScreenUIParameter
{
    Category SelectedCategory = Category::None;
};

UI_VIEW(NovelListScreen_Category, CategoryNovelsScreenUIParameter, Const::UI::Path::NOVEL_LIST_SCREEN_CATEGORY_PATH);
UI_VIEW(ContentNovelListSearchingCategoryScreen, CategoryNovelsScreenUIParameter, "Screens/Main/ContentNovelListSearchingCategoryScreen");

}
