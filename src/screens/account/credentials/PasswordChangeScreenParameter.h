/*
 * Ties the password change screen to its layout path and an empty parameter type.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct PasswordChangeScreenParameter
{
};

UI_VIEW(PasswordChangeScreen, PasswordChangeScreenParameter, "Screens/User/PasswordChangeScreen");

}
