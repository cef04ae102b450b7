#pragma once

#include "models/wallet/TicketHistories.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Plumvine::Screens
{

using TicketUseHistoryListView = SimpleListView<Shared<TicketUseHistoryModel>>;
using TicketUseHistoryListViewParameter = SimpleListViewParameter;

}
