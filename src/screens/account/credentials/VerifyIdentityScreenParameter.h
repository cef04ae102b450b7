/*
 * Ties the identity verification screen to its layout path, with the default parameter type.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

UI_VIEW(VerifyIdentityScreen, DefaultParameter, "Screens/User/VerifyIdentityScreen");

}
