#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct EmailChangeScreenParameter
{
    Callback<> OnConfirmed; // The screen stays after the change: leaving it is up to this.
};

UI_VIEW(EmailChangeScreen, EmailChangeScreenParameter, "Screens/User/EmailChangeScreen");

}
