#include "models/wallet/TicketTypes.h"

namespace Plumvine
{

std::string GetLocalKey(TicketCategory category)
{
    switch (category)
    {
    case TicketCategory::Rental: return "COMMON_TEXT_RENTAL_TYPE_TICKET";
    case TicketCategory::Possession: return "COMMON_TEXT_OWN_TYPE_TICKET";
    default: return {};
    }
}

std::string GetLocalKey(TicketType type)
{
    switch (type)
    {
    case TicketType::PaidRental: return "COMMON_TEXT_RENTAL_TICKET";
    case TicketType::WaitForFreeRental:
    case TicketType::WaitForFreePossession: return "COMMON_TEXT_TIME_TICKET";
    case TicketType::EventRental: return "COMMON_TEXT_EVENT_TICKET";
    case TicketType::PresentRental:
    case TicketType::PresentPossession: return "COMMON_TEXT_GIFT_TICKET";
    case TicketType::PaidPossession: return "COMMON_TEXT_OWN_TICKET";
    default: return {};
    }
}

std::string GetLocalKey(SharedTicketType type)
{
    switch (GetTicketCategory(type))
    {
    case TicketCategory::Rental: return "COMMON_TEXT_GENERAL_FREE_TICKET";
    case TicketCategory::Possession: return "COMMON_TEXT_GENERAL_TICKET";
    default: return {};
    }
}

TicketCategory GetTicketCategory(TicketType type)
{
    if (type == TicketType::None || !IsDefined(type))
        return TicketCategory::None;
    return type < TicketType::PaidPossession ? TicketCategory::Rental : TicketCategory::Possession;
}

TicketCategory GetTicketCategory(SharedTicketType type)
{
    if (type == SharedTicketType::None || !IsDefined(type))
        return TicketCategory::None;
    return type == SharedTicketType::Possession ? TicketCategory::Possession : TicketCategory::Rental;
}

}
