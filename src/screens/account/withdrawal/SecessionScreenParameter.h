#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct SecessionScreenParameter
{
};

UI_VIEW(SecessionScreen, SecessionScreenParameter, "Screens/User/SecessionScreen");

}
