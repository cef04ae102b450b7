#pragma once

#include "engine/format/DateTime.h"
#include "models/wallet/TicketTypes.h"

#include <optional>

namespace Plumvine
{

struct OwnSharedTicketsModel
{
    int FreeRentalTicketCount = 0;
    std::optional<DateTimeOffset> NextFreeRentalTicketRefillTime;
    int EventRentalTicketCount = 0;
    int PossessionTicketCount = 0;

    static OwnSharedTicketsModel EMPTY() { return {}; }

    int GetCountByCategory(TicketCategory) const;

    // The type that the server spends next.
    SharedTicketType GetUsableTicketTypeByPriority(TicketCategory) const;

    // Negative when there is nothing to count down.
    TimeSpan GetRemainingFreeRentalTicketRefillTime(DateTimeOffset now = DateTimeOffset::UtcNow()) const;

    bool operator==(OwnSharedTicketsModel const&) const = default;
};

}
