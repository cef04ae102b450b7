#include "screens/wallet/tickets/TicketProductTexts.h"

#include "engine/text/RichText.h"
#include "ui/UIService.h"

namespace Plumvine::Screens::TicketProductTexts
{

std::string NameOf(TicketProductType type)
{
    return type == TicketProductType::None ? "" : UIService::GetString(GetLocalKey(type));
}

LocalKey Question(std::string_view novelTitle, TicketProductType type, int ticketCount)
{
    return {"NOVEL_TEXT_TICKET_PURCHASE_GUIDE", EscapeRichText(novelTitle), NameOf(type), ticketCount};
}

}
