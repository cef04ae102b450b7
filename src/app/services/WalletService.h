#pragma once

#include "app/services/caches/GetOrMake.h"
#include "app/services/caches/Held.h"
#include "app/services/caches/PerAccount.h"
#include "core/List.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/OwnTicketsModel.h"
#include "models/wallet/SubscriptionPassModel.h"
#include "models/wallet/TicketProducts.h"

#include <map>

namespace Plumvine::Services
{

// What the signed-in user has to spend, as the server told it last. The services write it, and views follow what it shows.
class Wallet
{
public:
    Wallet();

    Held<int64_t>& Coins() const { return *m_coins; }
    Held<OwnSharedTicketsModel>& SharedTickets() const { return *m_sharedTickets; }
    Held<List<SubscriptionPassModel>>& Passes() const { return *m_passes; }
    Held<OwnTicketsModel>& Tickets(int64_t novelId) { return GetOrMake(m_tickets, novelId); }

    // Something was bought or spent here, so all but the passes has moved. What the reply tells of it is put in afterwards.
    void Expire();

    template<class TTickets>
    void Take(PurchaseReceipt<TTickets> const& receipt, Held<TTickets>& tickets)
    {
        Expire();
        if (receipt.CoinCount)
            Coins().Put(*receipt.CoinCount);
        if (receipt.Tickets)
            tickets.Put(*receipt.Tickets);
    }

private:
    Owned<Held<int64_t>> m_coins;
    Owned<Held<OwnSharedTicketsModel>> m_sharedTickets;
    Owned<Held<List<SubscriptionPassModel>>> m_passes;
    std::map<int64_t, Owned<Held<OwnTicketsModel>>> m_tickets;
};

class WalletService final : public Object
{
public:
    explicit WalletService(Ref<AccountService>);

    // An operation takes it before it asks the server, so that no answer reaches the wallet of the next user.
    std::shared_ptr<Wallet> Current() const { return m_wallet.Current(); }

private:
    PerAccount<Wallet> m_wallet;
};

}
