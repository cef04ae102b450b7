#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct ContentsUpdateScreenParameter
{
};

UI_VIEW(ContentsUpdateScreen, ContentsUpdateScreenParameter, "Screens/Start/ContentsUpdateScreen");

}
