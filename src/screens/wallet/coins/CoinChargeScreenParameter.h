#pragma once

#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Screens
{

struct CoinChargeScreenParameter
{
    bool IsOwnCoinButtonInteractable = true;
    // When a purchase lacked coins: what it costs, and how many are missing.
    int RequiredCoinCount = 0;
    int64_t InsufficientCoinCount = 0;
};

UI_VIEW(CoinChargeScreen, CoinChargeScreenParameter, "Screens/Coin/CoinChargeScreen");

}
