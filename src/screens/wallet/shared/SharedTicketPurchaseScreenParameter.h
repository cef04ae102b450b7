#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct SharedTicketPurchaseScreenParameter
{
};

UI_VIEW(SharedTicketPurchaseScreen, SharedTicketPurchaseScreenParameter, "Screens/SharedTicket/SharedTicketPurchaseScreen");

}
