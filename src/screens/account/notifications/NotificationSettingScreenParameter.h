/*
 * Registers the notification settings screen under its layout path, with a parameter that has no
 * fields.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct NotificationSettingScreenParameter
{
};

UI_VIEW(NotificationSettingScreen, NotificationSettingScreenParameter, "Screens/User/NotificationSettingScreen");

}
