#pragma once

#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Screens
{

struct FavoriteNovelButtonGroupViewParameter
{
    int64_t NovelId = 0;
};

UI_VIEW(FavoriteNovelButtonGroupView, FavoriteNovelButtonGroupViewParameter, "Screens/NovelInfo/FavoriteNovelButtonGroupView");

}
