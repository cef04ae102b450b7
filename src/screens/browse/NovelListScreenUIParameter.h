#pragma once

#include "screens/browse/NovelListViewParameter.h"

namespace Plumvine::Screens
{

struct NovelListScreenUIParameter
{
    NovelGradeType GradeType = NovelGradeType::ALL;
    std::string TitleText;
    NovelListViewParameter ListViewParam;
};

UI_VIEW(NovelListScreen_Library, NovelListScreenUIParameter, "Screens/Main/NovelListScreen_Library");
UI_VIEW(SearchNovelListScreen, NovelListScreenUIParameter, "Screens/Main/SearchNovelListScreen");

}
