#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct SharedTicketHistoryScreenParameter
{
};

UI_VIEW(SharedTicketHistoryScreen, SharedTicketHistoryScreenParameter, "Screens/SharedTicket/SharedTicketHistoryScreen");

}
