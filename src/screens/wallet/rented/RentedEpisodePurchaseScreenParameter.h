#pragma once

#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Screens
{

struct RentedEpisodePurchaseScreenParameter
{
    int64_t NovelId = 0;
};

UI_VIEW(RentedEpisodePurchaseScreen, RentedEpisodePurchaseScreenParameter, "Screens/Ticket/RentedEpisodePurchaseScreen");

}
