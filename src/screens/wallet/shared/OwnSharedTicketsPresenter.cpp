#include "screens/wallet/shared/OwnSharedTicketsPresenter.h"

#include "app/services/SharedTicketService.h"

namespace Plumvine::Screens
{

Task<> OwnSharedTicketsPresenter::Fetch()
{
    if (std::holds_alternative<OwnSharedTicketsState::Fetching>(m_state->Content))
        co_return;
    m_state.Set({OwnSharedTicketsState::Fetching()});
    auto const tickets = co_await m_sharedTicketService->GetOwnSharedTickets();
    m_token.ThrowIfCancelled();
    if (tickets.IsOk())
        m_state.Set({OwnSharedTicketsState::Fetched{tickets.Value()}});
    else
        m_state.Set({OwnSharedTicketsState::FetchingFailed()});
}

}
