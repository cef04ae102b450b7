#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct ShopScreenParameter
{
};

UI_VIEW(ShopScreen, ShopScreenParameter, "Screens/Shop/ShopScreen");

}
