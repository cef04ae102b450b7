#pragma once

#include "models/wallet/TicketTypes.h"
#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Screens
{

struct TicketPurchaseOnceScreenParameter
{
    int64_t NovelId = 0;
    TicketProductType ProductType = TicketProductType::None;
};

UI_VIEW(TicketPurchaseOnceScreen, TicketPurchaseOnceScreenParameter, "Screens/Ticket/TicketPurchaseOnceScreen");

}
