#include "screens/wallet/shared/OwnSharedTicketsView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/wallet/shared/SharedTicketUtility.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(OwnSharedTicketsView);

void OwnSharedTicketsView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_freeTicketContainer->SetActive(ParameterAs<OwnSharedTicketsViewParameter>().UseFreeTicket);
    SetOwnSharedTickets(std::nullopt);
}

void OwnSharedTicketsView::SetOwnSharedTickets(std::optional<OwnSharedTicketsModel> const& tickets)
{
    auto const& [useFreeTicket, maxCount, onRefilled] = ParameterAs<OwnSharedTicketsViewParameter>();
    auto const countOf = [&](TicketCategory category) { return tickets ? FormatArgument(tickets->GetCountByCategory(category)) : "-"; };
    m_freeTicketCountText->SetText(GetString("USER_TEXT_AMOUNT_FREE_TICKET", countOf(TicketCategory::Rental), maxCount));
    m_paidTicketCountText->SetText(GetString("COMMON_TEXT_AMOUNT_TICKET", countOf(TicketCategory::Possession)));

    auto const token = m_countdown.Restart(DestroyToken());
    auto const showTime = [this](std::optional<TimeSpan> time)
    { m_freeTicketRefillTimeText->SetText(SharedTicketUtility::GetFreeRentalTicketRefillTimeString(time)); };
    if (tickets && useFreeTicket)
        Run(SharedTicketUtility::WatchRefill(*tickets, maxCount, showTime, onRefilled, token));
    else
        showTime(std::nullopt);
}

}
