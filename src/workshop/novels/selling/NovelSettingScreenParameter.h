#pragma once

#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Workshop
{

struct NovelSettingScreenParameter
{
    int64_t NovelId = 0;
};

UI_VIEW(NovelSettingScreen, NovelSettingScreenParameter, "Screens/WorkShop/NovelSetting/NovelSettingScreen");

}
