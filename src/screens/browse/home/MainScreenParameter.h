#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct MainScreenParameter
{
};

UI_VIEW(MainScreen, MainScreenParameter, Const::UI::Path::MAIN_SCREEN_PATH);
UI_VIEW(PremiumScreen, MainScreenParameter, "Screens/Main/PremiumScreen");

}
