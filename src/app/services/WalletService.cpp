#include "app/services/WalletService.h"

namespace Plumvine::Services
{

Held<OwnTicketsModel>& Wallet::Tickets(int64_t novelId)
{
    auto& tickets = m_tickets[novelId];
    if (!tickets)
        tickets = Make<Held<OwnTicketsModel>>();
    return *tickets;
}

void Wallet::Expire()
{
    m_coins->Expire();
    m_sharedTickets->Expire();
    for (auto const& [novelId, tickets] : m_tickets)
        tickets->Expire();
}

}
