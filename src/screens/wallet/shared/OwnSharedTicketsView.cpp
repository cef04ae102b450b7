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
    m_freeTicketContainer->SetActive(Settings().UseFreeTicket);
    SetOwnSharedTickets(std::nullopt);
}

void OwnSharedTicketsView::SetOwnSharedTickets(std::optional<OwnSharedTicketsModel> const& tickets)
{
    SetFreeTicketCount(tickets ? FormatArgument(tickets->GetCountByCategory(TicketCategory::Rental)) : "-");
    SetPaidTicketCount(tickets ? FormatArgument(tickets->GetCountByCategory(TicketCategory::Possession)) : "-");
    if (tickets && Settings().UseFreeTicket)
        StartTimer(*tickets);
    else
        StopTimer();
}

void OwnSharedTicketsView::SetFreeTicketCount(FormatArgument const& count)
{
    m_freeTicketCountText->SetText(GetString("USER_TEXT_AMOUNT_FREE_TICKET", count, Settings().MaxFreeRentalTicketCount));
}

void OwnSharedTicketsView::SetPaidTicketCount(FormatArgument const& count)
{
    m_paidTicketCountText->SetText(GetString("COMMON_TEXT_AMOUNT_TICKET", count));
}

void OwnSharedTicketsView::SetFreeTicketRefillTime(std::optional<TimeSpan> remainingTime)
{
    m_freeTicketRefillTimeText->SetText(SharedTicketUtility::GetFreeRentalTicketRefillTimeString(remainingTime));
}

void OwnSharedTicketsView::StartTimer(OwnSharedTicketsModel const& tickets)
{
    Run(SharedTicketUtility::WatchRefill(
        tickets, Settings().MaxFreeRentalTicketCount, [this](auto time) { SetFreeTicketRefillTime(time); },
        Settings().OnFreeRentalTicketRefilled, m_timerSubscriber.Restart(DestroyToken())));
}

void OwnSharedTicketsView::StopTimer()
{
    m_timerSubscriber.Cancel();
    SetFreeTicketRefillTime(std::nullopt);
}

}
