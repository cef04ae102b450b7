#pragma once

#include "core/Namespaces.h"

namespace Corvelle::UI
{
class UIService;
}

namespace Plumvine::Screens::ScreenUtility
{

void ShowSearchScreen(UIService&);
void ShowShopScreen(UIService&);

}
