/*
 * Ties EmailSettingScreen to its path and a parameter without data.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct EmailSettingScreenParameter
{
};

UI_VIEW(EmailSettingScreen, EmailSettingScreenParameter, "Screens/User/EmailSettingScreen");

}
