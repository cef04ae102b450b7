#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct OldLoginScreenParameter
{
};

UI_VIEW(OldLoginScreen, OldLoginScreenParameter, "Screens/Login/OldLoginScreen");

}
