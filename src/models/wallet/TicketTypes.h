#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

#include <array>
#include <string>

namespace Plumvine
{

// None of these numbers is the server's.

TRELLIS_ENUM(TicketCategory, int, None, Rental, Possession);

inline constexpr std::array ticketCategories{TicketCategory::Rental, TicketCategory::Possession};

// A pack holds tickets of one category.
using TicketProductType = TicketCategory;

// The tickets of one novel.
TRELLIS_ENUM(TicketType, int, None, PaidRental, WaitForFreeRental, EventRental, PresentRental, PaidPossession, WaitForFreePossession,
    PresentPossession);

// The tickets that serve many novels.
TRELLIS_ENUM(SharedTicketType, int, None, FreeRental, EventRental, Possession);

TRELLIS_ENUM(EpisodeCountType, int, None, Unread, Rented);

// What the app shows of a category: the keys of its texts, which None has not, and a colour of the styles.
struct TicketLook
{
    TicketCategory Category = TicketCategory::None;
    std::string_view Name;
    std::string_view License; // What a ticket gives.
    std::string_view Use; // The same, in the history of what was used.
    std::string_view SharedReceipt; // The name and the count of shared tickets.
    std::string_view PurchaseOnce; // The button to the sale of an exact number.
    std::string_view PurchaseLimit;
    std::string_view Colour = "muted";
};

TicketLook const& LookOf(TicketCategory);

// Empty for None.
std::string GetLocalKey(TicketCategory);
std::string GetLocalKey(TicketType);
std::string GetLocalKey(SharedTicketType);

// How the reader came by such tickets.
std::string GetOriginLocalKey(SharedTicketType);

TicketCategory GetTicketCategory(TicketType);
TicketCategory GetTicketCategory(SharedTicketType);

}
