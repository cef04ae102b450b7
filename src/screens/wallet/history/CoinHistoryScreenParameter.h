#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct CoinHistoryScreenParameter
{
};

UI_VIEW(CoinHistoryScreen, CoinHistoryScreenParameter, "Screens/Coin/CoinHistoryScreen");

}
