/*
 * Ties EmailSettingView to its path and the callback run after a registration.
 */
#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct EmailSettingViewParameter
{
    Callback<> OnConfirmed;
};

UI_VIEW(EmailSettingView, EmailSettingViewParameter, "Screens/User/EmailSettingView");

}
