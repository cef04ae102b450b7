#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct EmailVerificationViewParameter
{
    // The view never calls it: an address is verified in the browser, and only the server can tell.
    Callback<> OnConfirmed;
};

UI_VIEW(EmailVerificationScreen, EmailVerificationViewParameter, "Screens/User/EmailVerificationScreen");
UI_VIEW(EmailVerificationView, EmailVerificationViewParameter, "Screens/User/EmailVerificationView");

}
