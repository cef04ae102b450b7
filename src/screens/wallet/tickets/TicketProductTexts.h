#pragma once

#include "models/wallet/TicketTypes.h"
#include "ui/LocalKey.h"

namespace Plumvine::Screens::TicketProductTexts
{

// "Rental ticket"; empty for None.
std::string NameOf(TicketProductType);

// What the reader is asked before buying so many tickets of a novel.
LocalKey Question(std::string_view novelTitle, TicketProductType, int ticketCount);

}
