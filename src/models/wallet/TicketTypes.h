#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

#include <string>

namespace Plumvine
{

// None of these numbers is the server's.

TRELLIS_ENUM(TicketCategory, int, None, Rental, Possession);

// The tickets of one novel.
TRELLIS_ENUM(TicketType, int, None, PaidRental, WaitForFreeRental, EventRental, PresentRental, PaidPossession, WaitForFreePossession,
    PresentPossession);

// The tickets that serve many novels.
TRELLIS_ENUM(SharedTicketType, int, None, FreeRental, EventRental, Possession);

TRELLIS_ENUM(TicketProductType, int, None, Rental, Possession);

TRELLIS_ENUM(EpisodeCountType, int, None, Unread, Rented);

// Empty for None.
std::string GetLocalKey(TicketCategory);
std::string GetLocalKey(TicketType);
std::string GetLocalKey(SharedTicketType);

TicketCategory GetTicketCategory(TicketType);
TicketCategory GetTicketCategory(SharedTicketType);

}
