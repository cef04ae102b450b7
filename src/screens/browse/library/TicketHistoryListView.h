#pragma once

#include "models/wallet/TicketHistories.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Plumvine::Screens
{

struct TicketHistoryListViewParameter : SimpleListViewParameter
{
    Callback<TicketHistoryModel const&> OnClickItem;
};

using TicketHistoryListItemViewParameter = TicketHistoryListViewParameter;
using TicketHistoryListView = SimpleListView<Shared<TicketHistoryModel>>;

}
