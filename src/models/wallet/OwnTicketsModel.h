#pragma once

#include "models/wallet/TicketTypes.h"

namespace Plumvine
{

// The reader's tickets for one novel.
struct OwnTicketsModel
{
    int PaidRentalTicketCount = 0;
    int WaitForFreeRentalTicketCount = 0;
    int EventRentalTicketCount = 0;
    int PresentRentalTicketCount = 0;
    int PaidPossessionTicketCount = 0;
    int WaitForFreePossessionTicketCount = 0;
    int PresentPossessionTicketCount = 0;

    static OwnTicketsModel EMPTY() { return {}; }

    int AllTicketsCount() const;
    int GetCountByType(TicketType) const;
    int GetCountByCategory(TicketCategory) const;

    // The type that the server spends next.
    TicketType GetUsableTicketTypeByPriority(TicketCategory) const;

    bool operator==(OwnTicketsModel const&) const = default;
};

}
