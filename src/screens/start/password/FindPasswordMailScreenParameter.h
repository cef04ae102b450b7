/*
 * Ties the reset mail screen to its layout path and to the account packet it opens with.
 */
#pragma once

#include "foundation/records/AccountInfoPacket.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct FindPasswordMailParam
{
    AccountInfoPacket Packet;
};

UI_VIEW(FindPasswordMailScreen, FindPasswordMailParam, "Screens/Login/FindPasswordMailScreen");

}
