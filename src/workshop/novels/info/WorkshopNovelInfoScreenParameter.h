/*
 * Pairs the novel info screen with its layout path and the novel id it needs.
 */
#pragma once

#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Workshop
{

struct WorkshopNovelInfoScreenParameter
{
    int64_t NovelId = 0;
};

UI_VIEW(WorkshopNovelInfoScreen, WorkshopNovelInfoScreenParameter, "Screens/WorkShop/WorkshopNovelInfoScreen");

}
