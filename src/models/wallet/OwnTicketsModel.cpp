#include "models/wallet/OwnTicketsModel.h"

#include "core/SaturatingSum.h"

#include <array>

namespace Plumvine
{

namespace
{

constexpr std::array spendingOrder{TicketType::EventRental, TicketType::WaitForFreeRental, TicketType::PresentRental,
    TicketType::PaidRental, TicketType::WaitForFreePossession, TicketType::PresentPossession, TicketType::PaidPossession};

}

int OwnTicketsModel::AllTicketsCount() const
{
    return Corvelle::SaturatingSum(GetCountByCategory(TicketCategory::Rental), GetCountByCategory(TicketCategory::Possession));
}

int OwnTicketsModel::GetCountByType(TicketType type) const
{
    switch (type)
    {
    case TicketType::PaidRental: return PaidRentalTicketCount;
    case TicketType::WaitForFreeRental: return WaitForFreeRentalTicketCount;
    case TicketType::EventRental: return EventRentalTicketCount;
    case TicketType::PresentRental: return PresentRentalTicketCount;
    case TicketType::PaidPossession: return PaidPossessionTicketCount;
    case TicketType::WaitForFreePossession: return WaitForFreePossessionTicketCount;
    case TicketType::PresentPossession: return PresentPossessionTicketCount;
    default: return 0;
    }
}

int OwnTicketsModel::GetCountByCategory(TicketCategory category) const
{
    int count = 0;
    for (auto const type : spendingOrder)
    {
        if (GetTicketCategory(type) == category)
            count = Corvelle::SaturatingSum(count, GetCountByType(type));
    }
    return count;
}

TicketType OwnTicketsModel::GetUsableTicketTypeByPriority(TicketCategory category) const
{
    for (auto const type : spendingOrder)
    {
        if (GetTicketCategory(type) == category && GetCountByType(type) > 0)
            return type;
    }
    return TicketType::None;
}

}
