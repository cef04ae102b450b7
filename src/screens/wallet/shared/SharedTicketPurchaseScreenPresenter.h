#pragma once

#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/SharedTicketProducts.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class CoinService;
class SharedTicketService;
}

namespace Plumvine::Screens
{

struct SharedTicketPurchaseScreenState
{
    bool IsLoading = false; // A fetch or a purchase is under way.
    bool IsFetched = false;
    int64_t OwnCoinCount = 0;
    OwnSharedTicketsModel OwnSharedTickets;
    SharedTicketProductCatalogModel TicketCatalog;
};

class SharedTicketPurchaseScreenPresenter final : public Presenter<SharedTicketPurchaseScreenState>
{
public:
    SharedTicketPurchaseScreenPresenter(Ref<Services::CoinService>, Ref<Services::SharedTicketService>);

    // Both are false when they failed, and end as cancelled while another call is under way.
    Task<bool> FetchAsync();
    // True once the server has accepted it, whatever becomes of the refresh that follows.
    Task<bool> PurchaseAsync(PurchaseSharedTicketProductModel);

private:
    Ref<Services::CoinService> m_coinService;
    Ref<Services::SharedTicketService> m_sharedTicketService;
};

}
