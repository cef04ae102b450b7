#include "app/services/WalletService.h"

namespace Plumvine::Services
{

Wallet::Wallet()
    : m_coins(Make<Held<int64_t>>())
    , m_sharedTickets(Make<Held<OwnSharedTicketsModel>>())
    , m_passes(Make<Held<List<SubscriptionPassModel>>>())
{
}

void Wallet::Expire()
{
    m_coins->Expire();
    m_sharedTickets->Expire();
    for (auto const& [novelId, tickets] : m_tickets)
        tickets->Expire();
}

WalletService::WalletService(Ref<AccountService> accountService)
    : m_wallet(this, *accountService)
{
}

}
