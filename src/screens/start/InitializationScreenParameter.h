#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct InitializationScreenParameter
{
};

UI_VIEW(InitializationScreen, InitializationScreenParameter, "Screens/Start/InitializationScreen");

}
