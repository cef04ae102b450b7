#include "screens/wallet/shared/OwnSharedTicketsPresenter.h"

#include "app/services/SharedTicketService.h"
#include "app/services/WalletService.h"

namespace Plumvine::Screens
{

OwnSharedTicketsPresenter::OwnSharedTicketsPresenter(
    Ref<Services::SharedTicketService> sharedTicketService, Ref<Services::WalletService> walletService)
    : m_sharedTicketService(std::move(sharedTicketService))
{
    walletService->Current()->SharedTickets().Shown().WithoutCurrent().Subscribe(this,
        [this](auto const& tickets)
        {
            if (tickets)
                m_state.Set({OwnSharedTicketsState::Fetched{*tickets}});
        });
}

Task<> OwnSharedTicketsPresenter::Fetch()
{
    if (std::holds_alternative<OwnSharedTicketsState::Fetching>(m_state->Content))
        co_return;
    m_state.Set({OwnSharedTicketsState::Fetching()});
    auto const tickets = co_await m_sharedTicketService->GetOwnSharedTickets();
    m_token.ThrowIfCancelled();
    if (!tickets.IsOk())
        m_state.Set({OwnSharedTicketsState::FetchingFailed()});
}

}
