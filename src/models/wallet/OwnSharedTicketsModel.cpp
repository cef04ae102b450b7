#include "models/wallet/OwnSharedTicketsModel.h"

#include "core/SaturatingSum.h"

namespace Plumvine
{

int OwnSharedTicketsModel::GetCountByCategory(TicketCategory category) const
{
    if (category == TicketCategory::Rental)
        return Corvelle::SaturatingSum(FreeRentalTicketCount, EventRentalTicketCount);
    return category == TicketCategory::Possession ? PossessionTicketCount : 0;
}

SharedTicketType OwnSharedTicketsModel::GetUsableTicketTypeByPriority(TicketCategory category) const
{
    if (category == TicketCategory::Rental && EventRentalTicketCount > 0)
        return SharedTicketType::EventRental;
    if (category == TicketCategory::Rental && FreeRentalTicketCount > 0)
        return SharedTicketType::FreeRental;
    if (category == TicketCategory::Possession && PossessionTicketCount > 0)
        return SharedTicketType::Possession;
    return SharedTicketType::None;
}

TimeSpan OwnSharedTicketsModel::GetRemainingFreeRentalTicketRefillTime(DateTimeOffset now) const
{
    return NextFreeRentalTicketRefillTime ? *NextFreeRentalTicketRefillTime - now : TimeSpan::MinValue();
}

}
