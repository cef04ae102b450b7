#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct AutoLoginScreenParameter
{
};

UI_VIEW(AutoLoginScreen, AutoLoginScreenParameter, "Screens/Start/AutoLoginScreen");

}
