#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct LoginScreenParameter
{
};

UI_VIEW(LoginScreen, LoginScreenParameter, "Screens/Login/LoginScreen");

}
