/*
 * Ties UserScreen to its path and a parameter without data.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct UserScreenParameter
{
};

UI_VIEW(UserScreen, UserScreenParameter, "Screens/User/UserScreen");

}
