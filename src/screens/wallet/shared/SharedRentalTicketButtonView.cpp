#include "screens/wallet/shared/SharedRentalTicketButtonView.h"

#include "api/Quietly.h"
#include "app/services/SharedTicketService.h"
#include "core/App.h"
#include "engine/controls/ControlState.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/reading/flow/TicketUtility.h"
#include "screens/wallet/shared/SharedTicketUtility.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SharedRentalTicketButtonView);

void SharedRentalTicketButtonView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    Run(WaitForTicketAsync(ParameterAs<SharedRentalTicketButtonViewParameter>().RemainingTime));
}

Task<> SharedRentalTicketButtonView::WaitForTicketAsync(TimeSpan remainingTime)
{
    auto const token = DestroyToken();
    auto const showTime = [this](std::optional<TimeSpan> time) { ShowTime(time); };
    co_await SharedTicketUtility::Timer(remainingTime, showTime, token);
    for (;;)
    {
        auto const tickets
            = co_await Network::WebServiceHelper::Quietly([] { return App::Get<Services::SharedTicketService>()->GetOwnSharedTickets(); });
        token.ThrowIfCancelled();
        if (tickets.IsOk() && tickets.Value().GetCountByCategory(TicketCategory::Rental) >= 1)
            co_return ShowTickets(tickets.Value());
        auto const untilNextTry = tickets.IsOk() ? tickets.Value().GetRemainingFreeRentalTicketRefillTime() : TimeSpan::FromMinutes(-1);
        co_await SharedTicketUtility::WaitForRefill(untilNextTry, showTime, token);
    }
}

void SharedRentalTicketButtonView::ShowTime(std::optional<TimeSpan> time)
{
    m_subText->SetText(
        time ? GetString("COMMON_TEXT_CHARGING_FREE_TICKET_MSG", *time) : SharedTicketUtility::GetFreeRentalTicketRefillTimeString(time));
}

void SharedRentalTicketButtonView::ShowTickets(OwnSharedTicketsModel const& tickets)
{
    auto const name = GetString(GetLocalKey(SharedTicketType::FreeRental));
    m_subText->SetText(TicketUtility::GetTicketCountText(name, tickets.GetCountByCategory(TicketCategory::Rental)));
    ShowState(Node(), ControlState::On, true);
    m_isTicketRefilled = true;
    if (auto const onRefilled = ParameterAs<SharedRentalTicketButtonViewParameter>().OnTicketRefilled)
        onRefilled(tickets);
}

}
