#pragma once

#include "models/wallet/CoinHistoryModel.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Plumvine::Screens
{

using CoinHistoryListView = SimpleListView<Shared<CoinHistoryModel>>;
using CoinHistoryListViewParameter = SimpleListViewParameter;

}
