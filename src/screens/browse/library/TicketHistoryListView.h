#pragma once

#include "models/wallet/TicketHistories.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Plumvine::Screens
{

// The rows are set up with it too.
struct TicketHistoryListViewParameter : SimpleListViewParameter
{
    Callback<TicketHistoryModel const&> OnClickItem;
};

using TicketHistoryListView = SimpleListView<Shared<TicketHistoryModel>>;

}
