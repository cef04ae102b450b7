#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct OwnSharedTicketScreenParameter
{
};

UI_VIEW(OwnSharedTicketScreen, OwnSharedTicketScreenParameter, "Screens/SharedTicket/OwnSharedTicketScreen");

}
