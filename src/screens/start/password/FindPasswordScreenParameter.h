/*
 * Ties the password search screen to its layout path; it opens without input.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct FindPasswordScreenParameter
{
};

UI_VIEW(FindPasswordScreen, FindPasswordScreenParameter, "Screens/Login/FindPasswordScreen");

}
