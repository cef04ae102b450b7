#pragma once

#include "models/wallet/TicketTypes.h"
#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Screens
{

struct TicketPurchaseScreenParameter
{
    int64_t NovelId = 0;
    Plumvine::EpisodeCountType EpisodeCountType = EpisodeCountType::None;
    int RentedEpisodeCount = 0;
    TicketProductType ExcludeProductType = TicketProductType::None;
    TicketProductType SelectedProductType = TicketProductType::None;
};

UI_VIEW(TicketPurchaseScreen, TicketPurchaseScreenParameter, "Screens/Ticket/TicketPurchaseScreen");

}
