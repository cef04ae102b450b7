#include "screens/wallet/shared/OwnSharedTicketsPresenter.h"

#include "app/services/SharedTicketService.h"

namespace Plumvine::Screens
{

Task<bool> OwnSharedTicketsPresenter::FetchAsync()
{
    if (m_state->IsFetching)
        co_return false;
    auto const busy = m_state.Hold(&OwnSharedTicketsState::IsFetching);
    auto const tickets = co_await m_sharedTicketService->GetOwnSharedTickets();
    m_token.ThrowIfCancelled();
    m_state.Update(
        [&](auto& next)
        {
            next.HasError = !tickets.IsOk();
            if (tickets.IsOk())
                next.OwnSharedTickets = tickets.Value();
        });
    co_return tickets.IsOk();
}

}
