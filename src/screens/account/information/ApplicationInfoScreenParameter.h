/*
 * Ties the application info screen to its layout path, with the default parameter type.
 */
#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

UI_VIEW(ApplicationInfoScreen, DefaultParameter, Const::UI::Path::USER_APPLICATIONINFO_SCREEN);

}
