/*
 * Registers the screen for sign-in providers under its layout path; its parameter has no fields.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct SocialSettingScreenParameter
{
};

UI_VIEW(SocialSettingScreen, SocialSettingScreenParameter, "Screens/User/SocialSettingScreen");

}
