#pragma once

#include "api/account/AccountPackets.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct FindPasswordMailParam
{
    Network::AccountInfoPacket Packet;
};

UI_VIEW(FindPasswordMailScreen, FindPasswordMailParam, "Screens/Login/FindPasswordMailScreen");

}
