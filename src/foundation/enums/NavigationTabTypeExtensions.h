#pragma once

#include "foundation/enums/UIEnums.h"

#include <string>

namespace Plumvine
{

// The name of the tab's sprite; empty for a value that is no tab.
std::string GetIcon(NavigationTabType, bool isActive);
std::string GetLocalKey(NavigationTabType);

}
