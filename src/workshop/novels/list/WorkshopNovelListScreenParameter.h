/*
 * Registers the novel list screen, which takes no settings, with its layout path.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

struct WorkshopNovelListScreenParameter
{
};

UI_VIEW(WorkshopNovelListScreen, WorkshopNovelListScreenParameter, "Screens/WorkShop/WorkshopNovelListScreen");

}
