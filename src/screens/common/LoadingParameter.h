#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct LoadingParameter
{
    float CompleteDelay = 0; // How many seconds it stays at 100 %.
};

UI_VIEW(Loading, LoadingParameter, Const::UI::Path::LOADING_PATH);

}
