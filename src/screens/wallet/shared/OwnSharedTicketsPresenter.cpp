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
                m_state.Update([&](auto& next) { next.Content = OwnSharedTicketsState::Fetched{*tickets}; });
        });
}

Task<> OwnSharedTicketsPresenter::Fetch()
{
    if (m_state->Content.IsLoading())
        co_return;
    auto const fetching = m_state.Hold(&OwnSharedTicketsState::Content);
    auto const tickets = co_await m_sharedTicketService->GetOwnSharedTickets();
    m_token.ThrowIfCancelled();
    if (!tickets.IsOk())
        m_state.Update([](auto& next) { next.Content.Fail(); });
}

}
