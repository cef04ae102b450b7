#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct TicketUseHistoryScreenParameter
{
};

UI_VIEW(TicketUseHistoryScreen, TicketUseHistoryScreenParameter, "Screens/Ticket/TicketUseHistoryScreen");

}
