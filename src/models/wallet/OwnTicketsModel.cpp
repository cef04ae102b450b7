#include "models/wallet/OwnTicketsModel.h"

#include "core/SaturatingSum.h"

namespace Plumvine
{

namespace
{

struct Stock
{
    TicketType Type;
    int OwnTicketsModel::* Count;
};

constexpr Stock spendingOrder[]{
    {TicketType::EventRental, &OwnTicketsModel::EventRentalTicketCount},
    {TicketType::WaitForFreeRental, &OwnTicketsModel::WaitForFreeRentalTicketCount},
    {TicketType::PresentRental, &OwnTicketsModel::PresentRentalTicketCount},
    {TicketType::PaidRental, &OwnTicketsModel::PaidRentalTicketCount},
    {TicketType::WaitForFreePossession, &OwnTicketsModel::WaitForFreePossessionTicketCount},
    {TicketType::PresentPossession, &OwnTicketsModel::PresentPossessionTicketCount},
    {TicketType::PaidPossession, &OwnTicketsModel::PaidPossessionTicketCount},
};

int SumOf(OwnTicketsModel const& tickets, auto const& isWanted)
{
    int sum = 0;
    for (auto const& [type, count] : spendingOrder)
    {
        if (isWanted(type))
            sum = Corvelle::SaturatingSum(sum, tickets.*count);
    }
    return sum;
}

}

int OwnTicketsModel::AllTicketsCount() const
{
    return SumOf(*this, [](TicketType) { return true; });
}

int OwnTicketsModel::GetCountByType(TicketType wanted) const
{
    return SumOf(*this, [=](TicketType type) { return type == wanted; });
}

int OwnTicketsModel::GetCountByCategory(TicketCategory category) const
{
    return SumOf(*this, [=](TicketType type) { return GetTicketCategory(type) == category; });
}

TicketType OwnTicketsModel::GetUsableTicketTypeByPriority(TicketCategory category) const
{
    for (auto const& [type, count] : spendingOrder)
    {
        if (GetTicketCategory(type) == category && this->*count > 0)
            return type;
    }
    return TicketType::None;
}

}
