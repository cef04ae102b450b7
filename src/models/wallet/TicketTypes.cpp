/*
 * Turns the ticket enums into text keys, a colour and a category by looking them up in three
 * constant tables. A public function finds the row whose member matches its argument and copies
 * one column out of it, except LookOf, which hands out the row itself. The two type tables lead to
 * a category, and the category leads on to the remaining texts through LookOf.
 */
#include "models/wallet/TicketTypes.h"

#include <algorithm>

namespace Plumvine
{

namespace
{

// One shape serves both type enums. A row that gives no Origin, as in the table of TicketType,
// leaves that view empty.
template<class T>
struct TypeRow
{
    T Type = T::None;
    TicketCategory Category = TicketCategory::None;
    std::string_view Name;
    std::string_view Origin;
};

// The empty first row keeps the defaults of TicketLook, so None gets empty keys and the colour
// "muted".
constexpr TicketLook looks[]{
    {},
    {
        .Category = TicketCategory::Rental,
        .Name = "COMMON_TEXT_RENTAL_TYPE_TICKET",
        .License = "COMMON_TEXT_RENTAL",
        .Use = "NOVEL_TEXT_RENTAL",
        .SharedReceipt = "USER_TEXT_TICKET_PURCHASE_HISTORY_RENTAL_INFORMATION",
        .PurchaseOnce = "NOVEL_TEXT_PURCHASE_RENTAL_TICKET_BUNDLE",
        .PurchaseLimit = "NOVEL_TEXT_DEFICIENT_TICKET_RENTAL",
        .Colour = "cyan",
    },
    {
        .Category = TicketCategory::Possession,
        .Name = "COMMON_TEXT_OWN_TYPE_TICKET",
        .License = "COMMON_TEXT_OWN",
        .Use = "NOVEL_TEXT_OWN",
        .SharedReceipt = "USER_TEXT_TICKET_PURCHASE_HISTORY_OWN_INFORMATION",
        .PurchaseOnce = "NOVEL_TEXT_PURCHASE_OWN_TICKET_BUNDLE",
        .PurchaseLimit = "NOVEL_TEXT_DEFICIENT_TICKET_OWN",
        .Colour = "accent",
    },
};

// Two types may share a key, as the two WaitForFree types do, so a key cannot be turned back into
// a type or a category.
constexpr TypeRow<TicketType> types[]{
    {},
    {TicketType::PaidRental, TicketCategory::Rental, "COMMON_TEXT_RENTAL_TICKET"},
    {TicketType::WaitForFreeRental, TicketCategory::Rental, "COMMON_TEXT_TIME_TICKET"},
    {TicketType::EventRental, TicketCategory::Rental, "COMMON_TEXT_EVENT_TICKET"},
    {TicketType::PresentRental, TicketCategory::Rental, "COMMON_TEXT_GIFT_TICKET"},
    {TicketType::PaidPossession, TicketCategory::Possession, "COMMON_TEXT_OWN_TICKET"},
    {TicketType::WaitForFreePossession, TicketCategory::Possession, "COMMON_TEXT_TIME_TICKET"},
    {TicketType::PresentPossession, TicketCategory::Possession, "COMMON_TEXT_GIFT_TICKET"},
};

// FreeRental and EventRental have the same name and differ only in their origin.
constexpr TypeRow<SharedTicketType> sharedTypes[]{
    {},
    {SharedTicketType::FreeRental, TicketCategory::Rental, "COMMON_TEXT_GENERAL_FREE_TICKET", "USER_TEXT_TICKET_PURCHASE_AUTO_CHARGE"},
    {SharedTicketType::EventRental, TicketCategory::Rental, "COMMON_TEXT_GENERAL_FREE_TICKET", "USER_TEXT_TICKET_PURCHASE_EVENT"},
    {SharedTicketType::Possession, TicketCategory::Possession, "COMMON_TEXT_GENERAL_TICKET", "USER_TEXT_TICKET_PURCHASE_PAID"},
};

// Counts the commas in the enum's member list: None, Rental, Possession has two, which makes three
// members.
template<class E>
constexpr auto countOf = static_cast<size_t>(std::ranges::count(std::string_view(EnumMemberList(E())), ',') + 1);

// A new enum member stops the build here until it has a row. Only the sizes are compared, so give
// each member exactly one row.
static_assert(std::size(looks) == countOf<TicketCategory>, "a category has no row");
static_assert(std::size(types) == countOf<TicketType> && std::size(sharedTypes) == countOf<SharedTicketType>, "a type has no row");

// The first row, an empty one, stands for None and for what this version does not know.
template<class T, size_t count>
TypeRow<T> const& RowOf(TypeRow<T> const (&rows)[count], T type)
{
    // The search goes by the member and not by its number, so the rows after the first may stand
    // in any order.
    auto const* const found = std::ranges::find(rows, type, &TypeRow<T>::Type);
    return found == std::end(rows) ? rows[0] : *found;
}

}

// The reference points into the constant table and stays valid for the whole run.
TicketLook const& LookOf(TicketCategory category)
{
    auto const* const found = std::ranges::find(looks, category, &TicketLook::Category);
    return found == std::end(looks) ? looks[0] : *found;
}

std::string GetLocalKey(TicketCategory category)
{
    return std::string(LookOf(category).Name);
}

std::string GetLocalKey(TicketType type)
{
    return std::string(RowOf(types, type).Name);
}

std::string GetLocalKey(SharedTicketType type)
{
    return std::string(RowOf(sharedTypes, type).Name);
}

std::string GetOriginLocalKey(SharedTicketType type)
{
    return std::string(RowOf(sharedTypes, type).Origin);
}

// WaitForFreePossession gives Possession, for example, for which LookOf then gives the colour
// "accent".
TicketCategory GetTicketCategory(TicketType type)
{
    return RowOf(types, type).Category;
}

TicketCategory GetTicketCategory(SharedTicketType type)
{
    return RowOf(sharedTypes, type).Category;
}

}
