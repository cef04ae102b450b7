#pragma once

#include "models/wallet/TicketHistories.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Plumvine::Screens
{

using SharedTicketHistoryListView = SimpleListView<Shared<SharedTicketHistoryModel>>;
using SharedTicketHistoryListViewParameter = SimpleListViewParameter;

}
