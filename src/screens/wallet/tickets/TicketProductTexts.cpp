#include "screens/wallet/tickets/TicketProductTexts.h"

#include "engine/text/RichText.h"
#include "ui/UIService.h"

namespace Plumvine::Screens::TicketProductTexts
{

std::string NameOf(TicketProductType type)
{
    if (type == TicketProductType::None)
        return {};
    return UIService::GetString(type == TicketProductType::Rental ? "COMMON_TEXT_RENTAL_TYPE_TICKET" : "COMMON_TEXT_OWN_TYPE_TICKET");
}

LocalKey Question(std::string_view novelTitle, TicketProductType type, int ticketCount)
{
    return {"NOVEL_TEXT_TICKET_PURCHASE_GUIDE", EscapeRichText(novelTitle), NameOf(type), ticketCount};
}

}
